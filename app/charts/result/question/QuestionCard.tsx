/*
 * Lays out a chart's question, name, sex, age and category as rows of a sheet, bound to a
 * QuestionForm that the caller owns. Edits go through the form's methods, some of which refuse
 * unfit input, and the observer draws again what the form then holds. The card keeps no state of
 * its own; its button only calls onSubmit, and the caller decides what follows.
 */
import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {StyleSheet, type TextInputProps, View} from 'react-native';
import {lyTypeData, typeDataTitle} from '../../paipan/index.ts';
import {RadioSexButton, UnionPicker} from '../../casting/inputs/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Input} from '../../../ground/kit/Input.tsx';
import {Sheet} from '../../../ground/kit/Sheet.tsx';
import {Config} from '../Config.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import type {QuestionForm} from './QuestionForm.ts';

type Props = {
  title: string;
  /**
   * Its methods are passed on bare as handlers, which works only because QuestionForm is made with
   * autoBind.
   */
  form: QuestionForm;
  tip?: string;
  submitText: string;
  onSubmit(): unknown;
};

const text = (key: string) => t(`bus.release.releaseProcess.completeModal.${key}`);

/** A sheet for the question of a chart and whom it is about. */
export const QuestionCard = observer(function QuestionCard({title, form, tip, submitText, onSubmit}: Props) {
  // These cap characters, so ageLimit counts digits, not years. An age of 0 means none: clearing
  // the field sends '' to checkAge, Number('') gives 0, and the field shows blank.
  const {descLimit, nameLimit, ageLimit} = Config.release.releaseProcess;
  return (
    <Sheet title={title} action={submitText} onAction={onSubmit}>
      <View>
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
      </View>
      {!!tip && <AdaptorText style={styles.tip}>{tip}</AdaptorText>}
    </Sheet>
  );
});

/**
 * isRequired only draws the star. What really holds up a submit is decided in the form, by its
 * needs and its missing fields.
 */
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

/**
 * The defaults stand before the spread, so a caller can replace them, and the style after it, so a
 * caller's style is dropped. The return key ends the input even in a multiline field.
 */
const Answer = (props: TextInputProps) => (
  <Input
    aria-label={props.placeholder}
    returnKeyType="done"
    submitBehavior="blurAndSubmit"
    {...props}
    style={[styles.input, props.multiline && styles.multiline]}
  />
);

/**
 * Label and input share the minimum height of 50, which keeps the name level with a one-line
 * answer.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'flex-start', borderBottomWidth: 1, borderColor: colours.hairline},
  label: {minWidth: 72, minHeight: 50, justifyContent: 'center'},
  labelText: {fontSize: type.text, color: colours.soft},
  star: {fontSize: type.text, color: colours.red},
  value: {flex: 1, minHeight: 50, justifyContent: 'center'},
  input: {minHeight: 50, padding: 0},
  multiline: {minHeight: 76, paddingVertical: 13, textAlignVertical: 'top'},
  sex: {flexDirection: 'row'},
  tip: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
