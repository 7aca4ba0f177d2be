/*
 * Draws the form at the foot of a question's page in which the viewer writes an answer, an edit or
 * a shorter word. The text lives in `useWriting`: typing and dictation both pass through its
 * `change`, and the button calls its `submit`. On each render `lacksOf` turns that text into a
 * warning and a count. Keyboard and dictation take turns, because focus on the field closes the
 * dictation panel. Closing the form means `thread.pen.putDown()`, from the cross as well as from
 * the back key.
 */
import KeyboardSign from 'lucide-react-native/icons/keyboard';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import Mic from 'lucide-react-native/icons/mic';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, useWindowDimensions, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {keepsFocus} from '../../ground/kit/press/keepsFocus.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useBackKey} from '../../ground/kit/useBackKey.ts';
import {webStyle} from '../../ground/kit/webStyle.ts';
import {readable, t} from '../../ground/shell/I18n.ts';
import {getStrLength} from '../../ground/shell/textLength.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {AsrPanel} from '../dictation/index.ts';
import {hasAspects, judge} from '../judgements/index.ts';
import {Config} from './Config.ts';
import {Phrases} from './Phrases.tsx';
import {RuleLink} from './RuleLink.tsx';
import type {Suggestions} from './Suggestions.ts';
import {contentOf} from './talk.ts';
import type {Thread} from './Thread.ts';
import {useSpeaking} from './useSpeaking.ts';
import {useWriting} from './useWriting.ts';
import {isUnwelcome, mostOf, type Writing} from './writing.ts';

/** Part of the screen's height that the text may take. */
const LARGEST = 0.3;

type Props = {thread: Thread; writing: Writing; phrases: readonly string[]};

/** Everything that is said on a question is written here. The page above it can be read on meanwhile. */
export const WritingPanel = observer(function WritingPanel({thread, writing, phrases}: Props) {
  // `kind` also completes the keys of the title, the label and the hint, so a new kind needs its
  // texts under `bus.question.act` and `bus.question.hint`.
  const {kind, floor, to} = writing;
  // The spelling is part of the value: `answer.ts` opens the pen with it and text keys are built
  // from it, so it can't be changed here alone.
  const isAnswer = kind === 'joinDisscuss';
  // An edit shows how long it stays possible. The setting is in milliseconds, so 600000 would be
  // shown as 10 minutes.
  const isEdit = kind === 'assertionEdit';
  // `change` takes the whole new text, not a piece of it. That is why dictation hands over `text +
  // spoken`, which puts spoken words at the end, wherever the cursor stood.
  const {text, suggestions, change, choose, submit} = useWriting(thread, writing, phrases);
  // The button for dictation also waits for `languages` to hold at least one entry. While `place`
  // is set, the panel is open and the button offers the keyboard instead.
  const speaking = useSpeaking(isAnswer || kind === 'pumpAsk');
  // Needed to come back from dictation: the button only focuses the field, and the field's
  // `onFocus` then closes the dictation panel.
  const input = useRef<TextInputInstance>(null);
  // The hook renders anew when the window changes, so the limit follows a rotation. A window 800
  // high lets the field grow to 240, after which its text scrolls.
  const window = useWindowDimensions();
  // This only feeds what is shown. The button stays pressable and leaves it to `submit` what
  // happens to a text that lacks something.
  const lacks = lacksOf(thread, writing, text);
  // The service's own readings answer nobody.
  const asksReading = kind === 'pumpAsk' && floor?.dataType === 1;
  useBackKey(() => {
    thread.pen.putDown();
    return true;
  });
  // `!!` before `languages?.length` matters: a bare 0 would be rendered as text outside a text
  // element, which React Native refuses.
  return (
    <View role="form" aria-label={readable(t(`bus.question.act.${kind}`), true)} style={styles.panel}>
      <Head thread={thread} writing={writing} />
      {isAnswer && suggestions.isOn && <Phrases found={suggestions.found} onChoose={choose} />}
      <Lacking words={lacks.words}>
        <Input
          ref={input}
          autoFocus
          onFocus={speaking.close}
          multiline
          aria-label={t(`bus.question.act.${kind}`)}
          placeholder={t(`bus.question.hint.${asksReading ? 'askReading' : kind}`, {name: to.nickName})}
          value={text}
          onChangeText={change}
          style={[styles.input, {maxHeight: window.height * LARGEST}]}
        />
      </Lacking>
      <Unwelcome thread={thread} writing={writing} />
      {isAnswer && <Rules />}
      {isEdit && (
        <AdaptorText style={styles.rules}>
          {t('bus.question.editNote', {minutes: Config.reply.assertionEditTime / 60_000})}
        </AdaptorText>
      )}
      <View style={styles.foot}>
        {isAnswer && phrases.length > 0 && <PhrasesSwitch suggestions={suggestions} />}
        {!!speaking.languages?.length && (
          <Press
            aria-label={t(`bus.question.${speaking.place ? 'type' : 'speak'}`)}
            style={styles.bulb}
            onPress={() => (speaking.place ? input.current?.focus() : speaking.open())}
          >
            <Sign icon={speaking.place ? KeyboardSign : Mic} size={22} color={colours.soft} />
          </Press>
        )}
        <AdaptorText style={styles.count}>{lacks.count}</AdaptorText>
        <Button sends onPress={submit} style={styles.send}>
          {t(`bus.question.send.${isAnswer ? 'answer' : isEdit ? 'edit' : 'word'}`)}
        </Button>
      </View>
      {speaking.place && speaking.languages && (
        <AsrPanel languages={speaking.languages} style={speaking.place} onResult={spoken => change(text + spoken)} />
      )}
    </View>
  );
});

/** What keeps a text from being sent, and what is said beside it of its length. */
function lacksOf({data}: Thread, writing: Writing, text: string) {
  // An answer has to meet the larger of the question's own minimum and the general one. With 50
  // and 15 that is 50; before the data are there, the question counts as 0 and the general one
  // holds. Other kinds need just one character.
  const least = writing.kind === 'joinDisscuss' ? Math.max(data?.leastWords ?? 0, Config.reply.paiPanReplyNumLimit) : 1;
  const length = getStrLength(text);
  // With a minimum of 15 and a length of 12, both the warning and the count say that 3 are
  // missing. An empty field has the same warning, but its count names the full 15.
  if (least > 1 && length < least) {
    const words = t('bus.question.tooShort', {count: least - length});
    return {words, count: length ? words : t('bus.question.atLeast', {count: least})};
  }
  // `words` is false as soon as there is something besides white space, so the warning goes and
  // only the length against the maximum remains.
  return {words: !text.trim() && t('bus.question.writeFirst'), count: `${length}/${mostOf(writing)}`};
}

type AboutProps = Pick<Props, 'thread' | 'writing'>;

const Head = observer(function Head({thread, writing: {kind, floor, word, to}}: AboutProps) {
  // A word that is replied to is quoted before the floor it stands under. Since `??` passes over
  // only null and undefined, an empty word doesn't fall back to the floor. An edit quotes no
  // floor.
  const quoted = word?.text ?? (floor && kind !== 'assertionEdit' ? contentOf(floor) : '');
  return (
    <View style={styles.head}>
      <AdaptorText numberOfLines={1} style={styles.about}>
        <AdaptorText style={styles.title}>{t(`bus.question.act.${kind}`)}</AdaptorText>
        {quoted && `  ${to.nickName}：${quoted}`}
      </AdaptorText>
      {kind === 'joinDisscuss' && hasAspects(thread.chart) && (
        <Press reach={10} onPress={() => judge(thread.chart, {leastWords: thread.data?.leastWords})}>
          <AdaptorText style={[styles.aspects, {color: colours.accentStrong}]}>{t('bus.question.aspects')}</AdaptorText>
        </Press>
      )}
      <Press aria-label={t('bus.question.close')} reach={10} onPress={() => thread.pen.putDown()}>
        <Sign icon={X} size={20} color={colours.soft} />
      </Press>
    </View>
  );
});

/** Nobody writes at length what won't arrive. */
function Unwelcome({thread, writing}: AboutProps) {
  // Starts as false, so nothing is said until the check has come back.
  const [isBlocked, setBlocked] = useState(false);
  // `void` keeps the promise from React, which would take a returned value for a cleanup function.
  // The check runs again for another writing or thread, not at each letter typed.
  useEffect(() => void isUnwelcome(writing, thread.viewer).then(setBlocked), [writing, thread]);
  if (!isBlocked) return null;
  return (
    <AdaptorText role="alert" style={[styles.rules, styles.blocked]}>
      {t('bus.question.blocked')}
    </AdaptorText>
  );
}

/**
 * An observer of its own, so that lamp and `aria-checked` follow `isOn` together. `keepsFocus` is
 * spread first, so the props named after it win.
 */
const PhrasesSwitch = observer(({suggestions}: {suggestions: Suggestions}) => (
  <Press
    {...keepsFocus}
    role="switch"
    aria-label={t('bus.question.phrases')}
    aria-checked={suggestions.isOn}
    style={styles.bulb}
    onPress={() => suggestions.turn(!suggestions.isOn)}
  >
    <Sign icon={Lightbulb} size={22} color={suggestions.isOn ? colours.accentStrong : colours.faint} />
  </Press>
));

/** The rules for masters. */
const Rules = () => (
  <AdaptorText style={styles.rules}>
    请遵守
    <RuleLink rule="rewardRules" />与<RuleLink rule="conduct" />
  </AdaptorText>
);

/**
 * `about` and `count` take the free width of their rows and so hold the buttons at the right edge.
 * Digits of equal width keep the count from jumping while somebody types.
 */
const styles = StyleSheet.create({
  panel: {gap: 8, paddingBottom: 2},
  head: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 4, minHeight: 28},
  about: {flex: 1, fontSize: type.side, lineHeight: 20, color: colours.faint},
  title: {fontSize: type.side, fontWeight: '600', color: colours.ink},
  aspects: {fontSize: type.side, fontWeight: '500'},
  input: {
    // It grows with a long answer, and leaves enough of the chart in sight.
    minHeight: 92,
    ...webStyle({fieldSizing: 'content'}),
    padding: 10,
    borderRadius: 10,
    fontSize: type.body,
    lineHeight: 25,
    textAlignVertical: 'top',
    backgroundColor: colours.ground,
  },
  rules: {paddingHorizontal: 4, fontSize: type.side, lineHeight: 18, color: colours.faint},
  blocked: {color: colours.red},
  foot: {flexDirection: 'row', alignItems: 'center', gap: 10},
  bulb: {alignItems: 'center', marginVertical: -4},
  count: {flex: 1, textAlign: 'right', fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
  send: {minHeight: 44, paddingHorizontal: 22},
});
