import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {KeyboardAvoidingView, Platform, ScrollView, StyleSheet, type TextInputProps, View} from 'react-native';
import {RadioSexButton, UnionPicker} from '../../casting/inputs/index.ts';
import {lyTypeData, typeDataTitle} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {AutoLockButton} from '../../../ground/kit/AutoLockButton.tsx';
import {Input} from '../../../ground/kit/Input.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {useBackKey} from '../../../ground/kit/useBackKey.ts';
import {Config} from '../Config.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {useScreen} from '../../../ground/shell/screen.ts';
import {getThemeColor} from '../../../ground/skins/index.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import type {QuestionForm} from './QuestionForm.ts';

const PLACEHOLDER = '#B1B1B1';
/** The button's colour while the question is missing. A press then says so. */
const INCOMPLETE = '#87C9F0';

type Props = {
  title: string;
  form: QuestionForm;
  tip?: string;
  submitText: string;
  onSubmit(): void;
  onClose(): void;
};

const text = (key: string) => t(`bus.release.releaseProcess.completeModal.${key}`);

/** A dialog for the question of a chart and whom it is about. */
export const QuestionCard = observer(function QuestionCard({title, form, tip, submitText, onSubmit, onClose}: Props) {
  const {width, height} = useScreen();
  const {descLimit, nameLimit, ageLimit} = Config.release.releaseProcess;
  const themeColor = getThemeColor();
  useBackKey(() => {
    onClose();
    return true;
  });
  return (
    <KeyboardAvoidingView behavior={Platform.OS === 'ios' ? 'padding' : undefined} style={styles.layer}>
      <View role="dialog" aria-label={title} style={[styles.card, {width: width - 80}]}>
        <AdaptorText role="heading" style={styles.title}>
          {title}
        </AdaptorText>
        <Press aria-label="关闭" style={styles.close} onPress={onClose}>
          <Sign icon={X} color={colours.faint} />
        </Press>
        <ScrollView style={{maxHeight: height * 0.6}} keyboardShouldPersistTaps="handled">
          <Line label={text('desc')} isRequired>
            <Answer
              value={form.texts.description}
              onChangeText={form.checkTitle}
              placeholder={text('descPlaceholder')}
              maxLength={descLimit}
              multiline
            />
          </Line>
          <Line label={text('name')}>
            <Answer
              value={form.texts.name}
              onChangeText={form.checkName}
              placeholder={text('namePlaceholder')}
              maxLength={nameLimit}
            />
          </Line>
          <Line label={text('sex')}>
            <View style={styles.sex}>
              <RadioSexButton value={form.sex} onChange={form.setSex} />
            </View>
          </Line>
          <Line label={text('age')}>
            <Answer
              value={form.age ? String(form.age) : ''}
              onChangeText={form.checkAge}
              placeholder={text('agePlaceholder')}
              maxLength={ageLimit}
              inputMode="numeric"
            />
          </Line>
          <Line label={text('type')}>
            <UnionPicker
              title={text('type')}
              placeholder={text('typePlaceholder')}
              data={lyTypeData}
              levels={typeDataTitle}
              value={form.typeIds}
              onChange={form.onTypeSelected}
            />
          </Line>
        </ScrollView>
        {!!tip && <AdaptorText style={[styles.tip, {color: themeColor}]}>{tip}</AdaptorText>}
        <AutoLockButton
          style={[styles.submit, {backgroundColor: form.description ? themeColor : INCOMPLETE}]}
          onPress={onSubmit}
        >
          <AdaptorText style={styles.submitText}>{submitText}</AdaptorText>
        </AutoLockButton>
      </View>
    </KeyboardAvoidingView>
  );
});

const Line = ({label, isRequired, children}: {label: string; isRequired?: boolean; children: ReactNode}) => (
  <View style={styles.line}>
    <View style={styles.label}>
      <AdaptorText style={styles.labelText}>
        {label}
        {isRequired && <AdaptorText style={styles.star}>*</AdaptorText>}
      </AdaptorText>
    </View>
    <View style={styles.value}>{children}</View>
  </View>
);

const Answer = (props: TextInputProps) => (
  <Input
    aria-label={props.placeholder}
    placeholderTextColor={PLACEHOLDER}
    returnKeyType="done"
    submitBehavior="blurAndSubmit"
    {...props}
    style={[styles.input, props.multiline && styles.multiline]}
  />
);

const styles = StyleSheet.create({
  layer: {alignItems: 'center'},
  card: {borderRadius: 12, backgroundColor: colours.card, paddingHorizontal: 16, paddingBottom: 16},
  title: {fontSize: type.bar, fontWeight: '600', color: colours.ink, textAlign: 'center', marginVertical: 16},
  close: {position: 'absolute', top: 4, right: 4, alignItems: 'center'},
  line: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  label: {minWidth: 64, minHeight: 46, justifyContent: 'center'},
  labelText: {fontSize: type.side, color: colours.soft},
  star: {fontSize: type.side, color: colours.red},
  value: {flex: 1, minHeight: 46, justifyContent: 'center'},
  input: {minHeight: 46, padding: 0, fontSize: type.text - 1},
  multiline: {minHeight: 72, paddingVertical: 13, textAlignVertical: 'top'},
  sex: {flexDirection: 'row'},
  tip: {fontSize: type.caption, textAlign: 'center', marginTop: 12},
  submit: {height: 44, borderRadius: 22, alignItems: 'center', marginTop: 14},
  submitText: {fontSize: type.text, fontWeight: '600', color: '#FFFFFF'},
});
