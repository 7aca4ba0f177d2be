import KeyboardSign from 'lucide-react-native/icons/keyboard';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import Mic from 'lucide-react-native/icons/mic';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {Keyboard, Platform, StyleSheet, type TextInputInstance, useWindowDimensions, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {keepsFocus} from '../../ground/kit/press/keepsFocus.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useBackKey} from '../../ground/kit/useBackKey.ts';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {webStyle} from '../../ground/kit/webStyle.ts';
import {announce} from '../../ground/platform/announce';
import {readable, t} from '../../ground/shell/I18n.ts';
import {getStrLength} from '../../ground/shell/textLength.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {AsrController, AsrPanel} from '../dictation/index.ts';
import {hasAspects, judge} from '../judgements/index.ts';
import {Config} from './Config.ts';
import {Phrases} from './Phrases.tsx';
import {rewardGuide} from './rewardGuide.ts';
import {RuleLink} from './RuleLink.tsx';
import {type Suggestion, Suggestions} from './Suggestions.ts';
import {contentOf} from './talk.ts';
import {TextInputRecorder} from './TextInputRecorder.ts';
import type {Thread} from './Thread.ts';
import {draftOf, fitted, isUnwelcome, mostOf, type Writing} from './writing.ts';

/** Part of the screen's height that the text may take. */
const LARGEST = 0.3;

type Props = {thread: Thread; writing: Writing; phrases: readonly string[]};

/** Everything that is said on a question is written here. The page above it can be read on meanwhile. */
export const WritingPanel = observer(function WritingPanel({thread, writing, phrases}: Props) {
  const {kind, floor, word, to} = writing;
  const isAnswer = kind === 'joinDisscuss';
  const isEdit = kind === 'assertionEdit';
  const [draft, keep, sent] = useDraft('question', draftOf(writing));
  const [edited, edit] = useState(() => (floor && isEdit ? contentOf(floor) : ''));
  const [suggestions] = useState(() => new Suggestions(phrases));
  const text = isEdit ? edited : draft;
  const most = mostOf(writing);
  const least = isAnswer ? Math.max(thread.data?.leastWords ?? 0, Config.reply.paiPanReplyNumLimit) : 1;
  const length = getStrLength(text);
  const window = useWindowDimensions();
  const [languages, setLanguages] = useState<ReturnType<typeof AsrController.languages>>();
  /** The place for speaking instead of typing: it replaces the keyboard, and is as high. */
  const [speech, setSpeech] = useState<{height: number}>();
  const input = useRef<TextInputInstance>(null);
  const speak = () => {
    setSpeech({height: keyboardHeight()});
    Keyboard.dismiss();
  };
  useEffect(() => {
    if (!isAnswer && kind !== 'pumpAsk') return;
    void AsrController.loadConfig().then(() => AsrController.available() && setLanguages(AsrController.languages()));
  }, [isAnswer, kind]);
  const [isBlocked, setBlocked] = useState(false);
  // Nobody writes at length what won't arrive.
  useEffect(() => void isUnwelcome(writing, thread.viewer).then(setBlocked), [writing, thread]);
  const close = () => thread.pen.putDown();
  useBackKey(() => {
    close();
    return true;
  });

  const recorder = useRef<TextInputRecorder>(undefined);
  // Text that stands there before the first sign was written earlier.
  const recorderOf = (held: string) => (recorder.current ??= new TextInputRecorder({text: held}));

  const change = (next: string) => {
    const fit = fitted(text, next, most);
    recorderOf(text).change(fit);
    (isEdit ? edit : keep)(fit);
    if (isAnswer) suggestions.change(fit);
  };
  const choose = (suggestion: Suggestion) => {
    const next = fitted(text, suggestions.choose(suggestion), most);
    // Offered phrases are nobody else's words.
    recorder.current = new TextInputRecorder({text: next, maxLen: recorder.current?.maxLen});
    keep(next);
  };
  const submit = async () => {
    try {
      await thread.pen.send(writing, isAnswer || isEdit ? recorderOf(text).obfuscate(text) : text);
    } catch {
      // The request has said why. The text stays.
      return;
    }
    sent();
    announce(readable('已发送', true));
    if (thread.pen.writing === writing) close();
    void rewardGuide(thread, writing);
  };

  const isShort = least > 1 && length < least;
  const missing = isShort
    ? t('bus.question.tooShort', {count: least - length})
    : !text.trim() && t('bus.question.writeFirst');
  // The service's own readings answer nobody.
  const asksReading = kind === 'pumpAsk' && floor?.dataType === 1;
  const quoted = word?.text ?? (floor && !isEdit ? contentOf(floor) : '');
  return (
    <View role="form" aria-label={readable(t(`bus.question.act.${kind}`), true)} style={styles.panel}>
      <View style={styles.head}>
        <AdaptorText numberOfLines={1} style={styles.about}>
          <AdaptorText style={styles.title}>{t(`bus.question.act.${kind}`)}</AdaptorText>
          {quoted && `  ${to.nickName}：${quoted}`}
        </AdaptorText>
        {isAnswer && hasAspects(thread.chart) && (
          <Press reach={10} onPress={() => judge(thread.chart, {leastWords: thread.data?.leastWords})}>
            <AdaptorText style={[styles.aspects, {color: colours.accentStrong}]}>
              {t('bus.question.aspects')}
            </AdaptorText>
          </Press>
        )}
        <Press aria-label={t('bus.question.close')} reach={10} onPress={close}>
          <Sign icon={X} size={20} color={colours.soft} />
        </Press>
      </View>
      {isAnswer && suggestions.isOn && <Phrases found={suggestions.found} onChoose={choose} />}
      <Lacking words={missing}>
        <Input
          ref={input}
          autoFocus
          onFocus={() => setSpeech(undefined)}
          multiline
          aria-label={t(`bus.question.act.${kind}`)}
          placeholder={t(`bus.question.hint.${asksReading ? 'askReading' : kind}`, {name: to.nickName})}
          value={text}
          onChangeText={change}
          style={[styles.input, {maxHeight: window.height * LARGEST}]}
        />
      </Lacking>
      {isBlocked && (
        <AdaptorText role="alert" style={[styles.rules, styles.blocked]}>
          {t('bus.question.blocked')}
        </AdaptorText>
      )}
      {isAnswer && <Rules />}
      {isEdit && (
        <AdaptorText style={styles.rules}>
          {t('bus.question.editNote', {minutes: Config.reply.assertionEditTime / 60_000})}
        </AdaptorText>
      )}
      <View style={styles.foot}>
        {isAnswer && phrases.length > 0 && (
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
        )}
        {!!languages?.length && (
          <Press
            aria-label={t(`bus.question.${speech ? 'type' : 'speak'}`)}
            style={styles.bulb}
            onPress={() => (speech ? input.current?.focus() : speak())}
          >
            <Sign icon={speech ? KeyboardSign : Mic} size={22} color={colours.soft} />
          </Press>
        )}
        <AdaptorText style={styles.count}>
          {isShort
            ? t(`bus.question.${length ? 'tooShort' : 'atLeast'}`, {count: least - length})
            : `${length}/${most}`}
        </AdaptorText>
        <Button sends onPress={submit} style={styles.send}>
          {t(`bus.question.send.${isAnswer ? 'answer' : isEdit ? 'edit' : 'word'}`)}
        </Button>
      </View>
      {speech && languages && (
        <AsrPanel languages={languages} style={speech} onResult={spoken => change(text + spoken)} />
      )}
    </View>
  );
});

/** Browsers keep it to themselves. */
const keyboardHeight = () => (Platform.OS === 'web' ? 0 : (Keyboard.metrics()?.height ?? 0));

/** The rules for masters. */
const Rules = () => (
  <AdaptorText style={styles.rules}>
    {t('bus.question.keepTo')}
    <RuleLink rule="rewardRules" />
    {t('bus.question.and')}
    <RuleLink rule="conduct" />
  </AdaptorText>
);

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
