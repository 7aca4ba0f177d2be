/*
 * Draws the sheet in which a chart's question and its person are filled in, with rows that depend
 * on the props and on what the form held at first. Edits go into the caller's QuestionForm, and
 * its errors come back under the rows once a submit has been tried. Known facts drop out in two
 * ways: `told` hides a question and category that were already filled in, while `fixed` locks the
 * question and hides a known category or sex. The button only calls onAction; checking, saving and
 * closing are left to the caller.
 */
import Eye from 'lucide-react-native/icons/eye';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useState} from 'react';
import {StyleSheet, type TextInputProps, View} from 'react-native';
import {RadioSexButton, UnionPicker} from '../../inputs/index.ts';
import {hasCategory, lyTypeData, type PaiPan, SexEnum, typeDataTitle} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {labelWidth} from '../../../ground/kit/labelWidth.ts';
import {Input} from '../../../ground/kit/Input.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {Sheet} from '../../../ground/kit/Sheet.tsx';
import {webStyle} from '../../../ground/kit/webStyle.ts';
import {Config} from '../Config.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import type {QuestionForm} from './QuestionForm.ts';

type Props = {
  title: string;
  /**
   * Has to be filled in before the first drawing whenever `told` is given, because what it holds
   * then decides which rows are left out. CompletePanData does that in its constructor.
   */
  form: QuestionForm;
  tip?: string;
  /** Who will read it, for an owner who hands the chart on. What it knows already isn't asked again then. */
  told?: {title: string; note: string};
  /** Fields that masters who answer for a reward know already. They stay as they are. */
  fixed?: Partial<Pick<PaiPan, 'desc' | 'type1' | 'type2' | 'sex'>>;
  /** A chart of a birth tells the age itself. */
  isOfBirth?: boolean;
  /** Asks for a profession, and for what else there is to say. */
  tellsSituation?: boolean;
  /** Names the act. */
  action: string;
  /**
   * May be async: CompletePanDataModal waits for its submit in here and closes the sheet itself,
   * only when that has succeeded.
   */
  onAction(): unknown;
};

/** As on the casting form. */
const NOTES = 300;

/**
 * Takes the key alone, so that `map(text)` below doesn't hand the index on to `t` as a second
 * argument.
 */
const text = (key: string) => t(`bus.release.releaseProcess.completeModal.${key}`);

/** With the star of what has to be told. */
const room = () => labelWidth(['desc', 'type', 'sex', 'age', 'name', 'profession', 'myDescribe'].map(text)) + STAR;
/**
 * Kept free in each row, starred or not, so that all fields begin at the same edge. `room` may use
 * it although it is declared further down, because it runs only when a row is drawn.
 */
const STAR = 8;

/** Asks for the question of a chart and the person whom it is about. */
export const QuestionSheet = observer(function QuestionSheet({
  title,
  form,
  tip,
  told,
  fixed: {desc = '', type1 = 0, type2 = 0, sex = SexEnum.secret} = {},
  isOfBirth = false,
  tellsSituation = false,
  action,
  onAction,
}: Props) {
  // Decides the star and the placeholder, not the error. Where no age is needed the field may stay
  // blank, but an age that is written still has to pass isAge, so the row can complain either way.
  const needsAge = form.needs.includes('age');
  const {descLimit, nameLimit, ageLimit} = Config.release.releaseProcess;
  // They stay as they were when the sheet came: nothing may go away while somebody writes it.
  const [isKnown] = useState({desc: !!told && !!form.description, type: !!told && form.typeIds.length > 0});
  // With `fixed` as {desc: 'x', sex: SexEnum.man} the question is shown but can't be edited, and
  // the row for sex is gone. Without `fixed` the defaults count as unknown, so neither happens.
  // The name can be changed in any case, and the age is left out only for a birth.
  return (
    <Sheet title={title} action={action} onAction={onAction}>
      {!!tip && <AdaptorText style={styles.tip}>{tip}</AdaptorText>}
      {told && (
        <View style={[styles.told, {backgroundColor: colours.accentSoft}]}>
          <Sign icon={Eye} size={20} color={colours.accentStrong} />
          <View style={styles.toldTexts}>
            <AdaptorText style={styles.toldTitle}>{told.title}</AdaptorText>
            <AdaptorText style={styles.toldNote}>{told.note}</AdaptorText>
          </View>
        </View>
      )}
      <View>
        {!isKnown.desc && (
          <Line label={text('desc')} isRequired error={form.errors.description}>
            <Answer
              aria-label={text('desc')}
              value={form.texts.description}
              onChangeText={form.checkTitle}
              placeholder={text('descPlaceholder')}
              maxLength={descLimit}
              multiline
              editable={!desc}
            />
          </Line>
        )}
        {!isKnown.type && !hasCategory({type1, type2}) && (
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
        )}
        {sex === SexEnum.secret && (
          <Line label={text('sex')} isRequired={form.needs.includes('sex')} error={form.errors.sex}>
            <View style={styles.sex}>
              <RadioSexButton value={form.sex} onChange={form.setSex} />
            </View>
          </Line>
        )}
        {!isOfBirth && (
          <Line label={text('age')} isRequired={needsAge} error={form.errors.age}>
            <Answer
              aria-label={text('age')}
              value={form.age ? String(form.age) : ''}
              onChangeText={form.checkAge}
              placeholder={needsAge ? '周岁' : text('agePlaceholder')}
              maxLength={ageLimit}
              inputMode="numeric"
            />
          </Line>
        )}
        <Line label={text('name')}>
          <Answer
            aria-label={text('name')}
            value={form.texts.name}
            onChangeText={form.checkName}
            placeholder={text('nickPlaceholder')}
            maxLength={nameLimit}
          />
        </Line>
        {tellsSituation && (
          <>
            <Line label={text('profession')}>
              <Answer
                aria-label={text('profession')}
                value={form.texts.profession}
                onChangeText={form.checkProfession}
                placeholder={text('namePlaceholder')}
                maxLength={nameLimit}
              />
            </Line>
            <Line label={text('myDescribe')}>
              <Answer
                aria-label={text('myDescribe')}
                value={form.texts.myDescribe}
                onChangeText={form.checkDescribe}
                placeholder={text('myDescribePlaceholder')}
                maxLength={NOTES}
                multiline
              />
            </Line>
          </>
        )}
      </View>
    </Sheet>
  );
});

/**
 * `error` takes false because the form's errors are chains of `&&`: they give false until a submit
 * has been tried, and afterwards for each field that is in order.
 */
type LineProps = {label: string; isRequired?: boolean; error?: string | false; children: ReactNode};

/**
 * The message stands below the row rather than in it, moved in by the same `room()` as the label
 * is wide, so it starts under the field.
 */
const Line = ({label, isRequired = false, error, children}: LineProps) => (
  <View style={styles.line}>
    <View style={styles.row}>
      <View style={[styles.label, {width: room()}]}>
        <AdaptorText style={styles.labelText}>
          {label}
          {isRequired && <AdaptorText style={styles.star}>*</AdaptorText>}
        </AdaptorText>
      </View>
      {children}
    </View>
    {!!error && (
      <AdaptorText role="alert" style={[styles.error, {marginLeft: room()}]}>
        {error}
      </AdaptorText>
    )}
  </View>
);

/**
 * `style` comes after the spread, so a caller can change the keyboard's behaviour but not the
 * look. Multiline alone switches to the growing layout.
 */
const Answer = (props: TextInputProps) => (
  <Input
    returnKeyType="done"
    submitBehavior="blurAndSubmit"
    {...props}
    style={[styles.answer, props.multiline && styles.question]}
  />
);

/**
 * The padding is worked out from this so that a single line fills exactly one row. If space.row
 * were 50, that would be 13.5 + 23 + 13.5 = 50, level with the label and the other fields.
 */
const LINE = 23;

/**
 * The label has a fixed height and the row only a minimum, so a long answer makes the row grow
 * while its name stays at the top. The negative margin of `error` draws the message up towards its
 * field.
 */
const styles = StyleSheet.create({
  line: {borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colours.hairline},
  row: {flexDirection: 'row', minHeight: space.row},
  // The first line of a longer answer stands beside its name.
  label: {height: space.row, justifyContent: 'center'},
  labelText: {fontSize: type.text, color: colours.soft},
  star: {fontSize: type.text, color: colours.red},
  answer: {flex: 1, minHeight: space.row, fontSize: type.text},
  // The field is as high as its text. Phones do that by themselves.
  question: {lineHeight: LINE, paddingVertical: (space.row - LINE) / 2, ...webStyle({fieldSizing: 'content'})},
  sex: {justifyContent: 'center'},
  error: {marginTop: -4, marginBottom: 10, fontSize: type.side, color: colours.red},
  told: {flexDirection: 'row', gap: 10, borderRadius: space.radius, paddingVertical: 12, paddingHorizontal: 14},
  toldTexts: {flex: 1},
  toldTitle: {fontSize: type.text, lineHeight: 22, fontWeight: '600', color: colours.ink},
  toldNote: {fontSize: type.text, lineHeight: 22, color: colours.soft},
  tip: {marginBottom: -4, fontSize: type.side, textAlign: 'center', color: colours.soft},
});
