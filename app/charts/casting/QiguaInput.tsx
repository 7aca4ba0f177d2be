/*
 * Draws the rows in which a cast is described: question, sex, category, time and method. The
 * values come from the `QiguaAction` passed in and each change goes back through its methods,
 * except that the text of the question is read from `QiguaStore`, where `setQuestion` puts it. The
 * rows share one layout, in which the label takes a common width and the field reaches back
 * beneath it, so that a press on the label lands on the field.
 */
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useRef} from 'react';
import {Keyboard, Platform, StyleSheet, type TextInputInstance, type TextStyle, View} from 'react-native';
import {lyQiguaType, lyTypeData, typeDataTitle} from '../paipan/toCast/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {labelWidth} from '../../ground/kit/labelWidth.ts';
import {Line} from '../../ground/kit/Line.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {metrics} from '../../ground/shell/screen.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {
  CalendarSwitch,
  FirstPicker,
  PickerField,
  RadioSexButton,
  UnionPicker,
  longestQuestion,
  pickDate,
  shortDate,
} from '../inputs/index.ts';
import type {QiguaAction} from './QiguaAction.ts';
import {QiguaStore} from './QiguaStore.ts';

/** On a short screen the coins, and the button after the last toss, are to be seen without scrolling. */
const ROW = metrics.height < 700 ? space.touch : space.row;

/**
 * The labels are measured together, so that all fields begin at the same place. The type of
 * `Entry` takes its labels from here too, so a new row needs its word in this list.
 */
const LABELS = ['占问', '性别', '类别', '时间', '方式'] as const;
const room = () => labelWidth(LABELS);

type Props = {
  action: QiguaAction;
  /** Stands in the empty field of the question. */
  hint?: string;
};

/** What is asked, when, and by which method. */
export const QiguaInput = observer(function QiguaInput({action, hint = '想问什么事？可以不写'}: Props) {
  // A `type1` of 0 means that no category is chosen. The picker then gets undefined and shows its
  // placeholder, instead of looking up the pair 0, 0.
  const {type1, type2, sex, qigua, timeInput} = action;
  return (
    <Rows>
      <Question action={action} hint={hint} />
      <Entry label="性别">
        <RadioSexButton value={sex} onChange={action.setSex} />
      </Entry>
      <Entry label="类别">
        <UnionPicker
          title="类别"
          placeholder="可以不选"
          data={lyTypeData}
          levels={typeDataTitle}
          value={type1 ? [type1, type2] : undefined}
          onChange={action.setCategory}
          style={field()}
        />
      </Entry>
      <Entry label="时间" note={action.timeNote}>
        <PickerField
          title={timeInput.title}
          chosen={[shortDate(timeInput.value, timeInput.isLunar)]}
          hasArrow={false}
          style={[field(), styles.whole]}
          onPress={() => pickDate(timeInput)}
        />
        <View style={styles.atEnd}>
          <CalendarSwitch isLunar={action.isLunar} onChange={action.showLunar} />
        </View>
      </Entry>
      <Entry label="方式">
        <FirstPicker
          title="起卦方式"
          data={lyQiguaType}
          value={qigua}
          onChange={action.onQiguaTypeChange}
          style={field()}
        />
      </Entry>
    </Rows>
  );
});

/**
 * An observer of its own: it alone reads the text of the question, so typing needn't redraw the
 * other rows.
 */
const Question = observer(function Question({action, hint}: Required<Props>) {
  const input = useRef<TextInputInstance>(null);
  useEffect(() => {
    // The keyboard can be put away while the field keeps its focus, as with the back button on
    // Android. Blurring brings the two in line.
    const hidden = Keyboard.addListener('keyboardDidHide', () => input.current?.blur());
    return () => hidden.remove();
  }, []);
  // The question stays on one line even when text is pasted: a line break becomes a space. Text
  // that `setQuestion` refuses never reaches the store, so the field goes on showing the last
  // accepted value with the error below. The notebook takes the accent colour once there is a
  // further description.
  return (
    <Entry label="占问" error={action.questionError}>
      <Input
        ref={input}
        aria-label="占问"
        placeholder={hint}
        multiline
        submitBehavior="blurAndSubmit"
        maxLength={longestQuestion()}
        value={QiguaStore.description}
        onChangeText={text => action.setQuestion(text.replaceAll('\n', ' '))}
        style={[field(), styles.question]}
      />
      <Press aria-label="补充说明" style={styles.more} onPress={() => gotoCheck('qiGuaDescEditPage')}>
        <Sign icon={NotebookPen} color={QiguaStore.myDescribe ? colours.accentStrong : colours.faint} />
      </Press>
    </Entry>
  );
});

/**
 * An error takes the place of a note, as both share one line below the field. An empty string
 * counts as nothing to say and leaves no gap.
 */
type EntryProps = {label: (typeof LABELS)[number]; error?: string; note?: string | false; children: ReactNode};

/** A field with its name, and below it what there is to say about it. */
const Entry = ({label, error, note, children}: EntryProps) => (
  <View style={styles.line}>
    <Line style={styles.row}>
      <AdaptorText style={[styles.label, {width: room()}]}>{label}</AdaptorText>
      {children}
    </Line>
    {!!(error || note) && (
      <AdaptorText role="alert" style={[styles.note, {marginLeft: room()}, !!error && styles.error]}>
        {error || note}
      </AdaptorText>
    )}
  </View>
);

/** It lies over the label before it, which people press as well. */
const field = () => [styles.field, {marginLeft: -room(), paddingLeft: room()}];
/**
 * What remains of the row is halved into padding, so that one line of text fills it exactly: a row
 * of 48 would get (48 - 20) / 2 = 14 above and below.
 */
const LETTER = 20;
/** The field is as high as its text. Phones do that by themselves. */
const growing = (Platform.OS === 'web' ? {fieldSizing: 'content'} : {}) as TextStyle;

/**
 * Labels let presses through to the field that lies under them. Margins that depend on `room()`
 * are set during rendering instead, because this sheet is built only once.
 */
const styles = StyleSheet.create({
  line: {paddingHorizontal: space.padding},
  row: {columnGap: 0, rowGap: 0, minHeight: ROW},
  label: {fontSize: type.text, color: colours.soft, pointerEvents: 'none'},
  field: {flex: 1, minHeight: ROW},
  // Where it has no room beside the calendars, they stand below it.
  whole: {flexShrink: 0, flexBasis: 'auto', maxWidth: '100%'},
  question: {paddingVertical: (ROW - LETTER) / 2, fontSize: type.text, ...growing},
  atEnd: {marginLeft: 'auto'},
  more: {alignItems: 'flex-end'},
  note: {marginTop: -6, marginBottom: 10, fontSize: type.side, color: colours.soft},
  error: {color: colours.red},
});
