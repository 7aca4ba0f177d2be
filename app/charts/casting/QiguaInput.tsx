import ChevronRight from 'lucide-react-native/icons/chevron-right';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import {observer} from 'mobx-react-lite';
import {type ReactNode, type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState} from 'react';
import {Keyboard, Platform, StyleSheet, type TextInputInstance, type TextStyle, View} from 'react-native';
import {lyQiguaType, lyTypeData, QiguaStore, typeDataTitle} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {metrics} from '../../ground/shell/screen.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {DatePicker, FirstPicker, RadioSexButton, UnionPicker, type UnionPickerHandle} from './inputs/index.ts';
import {QiguaInputAction, type QiguaInputProps} from './QiguaInputAction.ts';

const LONGEST_QUESTION = 30;
/** On a short screen the coins, and the button after the last toss, are to be seen without scrolling. */
const ROW = metrics.height < 700 ? 44 : 50;

/** The question form of the pages on which people cast. */
export const QiguaInput = observer(function QiguaInput({
  ref,
  ...props
}: QiguaInputProps & {ref?: Ref<QiguaInputAction>}) {
  const [action] = useState(() => new QiguaInputAction(props));
  const {qigua, qiguaTime, dateType, isLeapMonth, isUpdateDate} = props;
  useLayoutEffect(() => action.follow(props));
  useImperativeHandle(ref, () => action, [action]);
  useEffect(() => action.runClock(), [action]);
  useEffect(
    () => action.receiveProps({qigua, qiguaTime, dateType, isLeapMonth, isUpdateDate}),
    [action, qigua, qiguaTime, dateType, isLeapMonth, isUpdateDate],
  );

  return (
    <View style={styles.card}>
      <Question action={action} />
      <Line label="性别">
        <RadioSexButton
          defaultSelectIndex={action.sex}
          btnSpace={28}
          fontSize={type.text}
          onRadioChange={action.setSex}
        />
      </Line>
      <Line label="类别">
        <Category action={action} />
      </Line>
      <Line label="时间">
        {!action.isTimeGiven && (
          <View style={styles.arrow}>
            <Sign icon={ChevronRight} size={18} color="#C4C8CE" />
          </View>
        )}
        <DatePicker
          ref={action.setDatePicker}
          title="起卦时间"
          time={qiguaTime}
          isLunar={action.dateType}
          isLeapMonth={action.isLeapMonth}
          isShowLunar
          isShowLunarText
          isUpdateDate={!action.isTimeGiven}
          onTypeChange={action.changeLunar}
          onLeapMonthChange={action.changeLeap}
          timeCallbackValue={action.onTimePickerChange}
          style={styles.field}
          inputTimeText={styles.value}
        />
        {action.isTimeGiven && (
          <Press aria-label="改为现在" style={styles.now} onPress={action.resetTime}>
            <AdaptorText style={styles.nowText}>现在</AdaptorText>
          </Press>
        )}
      </Line>
      <Line label="方式">
        <FirstPicker
          title="起卦方式"
          dataSource={lyQiguaType}
          pickerValue={action.qigua}
          fristCallbackValue={value => action.changeQiguaType(Number(value))}
          style={styles.picker}
        />
      </Line>
    </View>
  );
});

const Question = observer(function Question({action}: {action: QiguaInputAction}) {
  const input = useRef<TextInputInstance>(null);
  useEffect(() => {
    const hidden = Keyboard.addListener('keyboardDidHide', () => input.current?.blur());
    return () => hidden.remove();
  }, []);
  const hasDescription = QiguaStore.myDescribe !== '';
  return (
    <Line label="问题" isFirst isWrong={action.showDescError}>
      <Input
        ref={input}
        aria-label="问题"
        placeholder="想问什么事？可以不写"
        multiline
        submitBehavior="blurAndSubmit"
        maxLength={LONGEST_QUESTION}
        value={action.question}
        onChangeText={text => action.onChangeChenke(text.replaceAll('\n', ' '))}
        style={styles.question}
      />
      <Press aria-label="补充说明" style={styles.more} onPress={() => gotoCheck('qiGuaDescEditPage')}>
        <Sign icon={NotebookPen} size={19} color={hasDescription ? colours.accent : colours.faint} />
      </Press>
    </Line>
  );
});

function Category({action}: {action: QiguaInputAction}) {
  const picker = useRef<UnionPickerHandle>(null);
  const choose = (_: unknown, [type1, type2]: number[]) => {
    action._onFirstPickerChange(
      type1,
      lyTypeData.findIndex(({value}) => value === type1),
    );
    action._onSecendPickerChange(type2);
    // Back to what it says for no choice.
    if (!type1) picker.current?.reset();
  };
  return (
    <UnionPicker
      ref={picker}
      rightImg={<Sign icon={ChevronRight} size={18} color="#C4C8CE" />}
      pickerData={lyTypeData}
      pickerTitle={typeDataTitle}
      defaultSelectedValue={action.type1 ? [action.type1, action.type2] : undefined}
      placeholder="可以不选"
      placeholderTextColor="#A6ACB5"
      textColor={colours.ink}
      textSize={type.text}
      separate=" · "
      inputViewStyle={styles.picker}
      onPickerConfirm={choose}
    />
  );
}

type LineProps = {label: string; isFirst?: boolean; isWrong?: boolean; children: ReactNode};

const Line = ({label, isFirst, isWrong, children}: LineProps) => (
  <View style={[styles.line, !isFirst && styles.below]}>
    <AdaptorText style={[styles.label, isWrong && styles.wrong]}>{label}</AdaptorText>
    {children}
  </View>
);

const LABEL = 62;
/** A field lies over the label before it, which people press as well. */
const FIELD = {flex: 1, marginLeft: -LABEL, paddingLeft: LABEL} as const;
/** The field is as high as its text. Phones do that by themselves. */
const growing = (Platform.OS === 'web' ? {fieldSizing: 'content'} : {}) as TextStyle;

const styles = StyleSheet.create({
  card: {borderRadius: 10, paddingHorizontal: 15, paddingVertical: 3, backgroundColor: colours.card},
  line: {flexDirection: 'row', alignItems: 'center', minHeight: ROW},
  below: {borderTopWidth: StyleSheet.hairlineWidth, borderColor: colours.hairline},
  label: {width: LABEL, fontSize: type.text, color: colours.soft, pointerEvents: 'none'},
  wrong: {color: colours.red},
  question: {...FIELD, paddingVertical: 10, fontSize: type.text, fontWeight: '500', ...growing},
  more: {alignItems: 'flex-end', marginRight: -1},
  value: {fontWeight: '500'},
  field: FIELD,
  picker: {...FIELD, height: ROW - 1},
  arrow: {position: 'absolute', right: 0},
  now: {alignItems: 'flex-end'},
  nowText: {fontSize: type.side, color: colours.accent},
});
