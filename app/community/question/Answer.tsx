/*
 * Draws one master's answer as a card: who wrote it, the text or its judgements, what was said and
 * given below it, and the viewer's buttons. Answer first works out whether the card stands whole
 * or folded. A folded card shortens long text, leaves out reasoning, advice, talk and rewards, and
 * offers a press that opens it. The counts and checks behind that choice come from saidBelow and
 * isAwaited, which read the answer through the same talkOf, so that both go by what this reader
 * may see.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {isBzPaiPan, isLyPaiPan, timestampFormat} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {isLong} from '../../ground/kit/FoldedText.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Avatar, levelText} from '../../ground/kit/person/Avatar.tsx';
import {PersonName} from '../../ground/kit/person/PersonName.tsx';
import {advicesOf} from '../fateAdvice/index.ts';
import {Judgements} from '../judgements/index.ts';
import {Acts} from './Acts.tsx';
import {FateAdvice} from './FateAdvice.tsx';
import {isDivine, markOf} from './floors.ts';
import {Reasoning} from './Reasoning.tsx';
import type {MasterReply} from './records.ts';
import {Rewards} from './Rewards.tsx';
import {Stamp} from './Stamp.tsx';
import {isPerson, talkOf} from './talk.ts';
import {Talk} from './Talk.tsx';
import type {Thread} from './Thread.ts';

/** The accuracy of their answers to charts of this type. */
function accuracyOf({zyData}: MasterReply, paiPanTypeId: number) {
  // Each of the two chart types has a rate of its own; for other types there is none, and the line
  // leaves it out.
  if (isLyPaiPan(paiPanTypeId)) return zyData?.accuracyRate;
  return isBzPaiPan(paiPanTypeId) ? zyData?.bzAccuracyRate : undefined;
}

/** The reason why somebody's answer is worth reading, in a line. */
function standingOf(answer: MasterReply, paiPanTypeId: number) {
  const {zyData, isNewUser} = answer;
  const rate = accuracyOf(answer, paiPanTypeId);
  // The newcomer's label stands in only where there is no level text. A rate of 87.6 reads 88%,
  // while a rate of 0 is left out like a missing one.
  const parts = [
    levelText(zyData?.levels?.masterLevel) ?? (isNewUser && t('bus.question.newcomer')),
    rate ? `准确率 ${Math.round(rate)}%` : '',
  ];
  // Empty parts go before the joining, so the dot stands only between two real ones; with neither,
  // the line is blank.
  return parts.filter(Boolean).join(' · ');
}

type Props = {
  thread: Thread;
  answer: MasterReply;
  /**
   * Only handed on to Acts, which leaves out a button that the page's main button already offers.
   */
  page?: ResultPageHandler;
  /** On a page of its own nothing is folded. */
  isAlone?: boolean;
};

/** A master's answer to the question, with all that was said about it. */
export const Answer = observer(function Answer({thread, answer, page, isAlone = false}: Props) {
  const {user, replyContent, judgements, replyTime} = answer;
  // Also decides the label beside the name: on the reader's own answer it wins over the one for
  // invited masters.
  const isOwn = isPerson(user.id, thread.reader.userId);
  // isAlone counts only at the first drawing. Nothing here sets this back to false, so an opened
  // card stays open.
  const [isOpen, open] = useState(isAlone);
  const said = saidBelow(thread, answer);
  // Keeps the count from the first drawing, while said is counted anew each time. If 2 things
  // stood below and the reader adds a third, 3 > 2 opens the card, and the new words are seen at
  // once.
  const [found] = useState(said);
  const lines = thread.isAsker ? 4 : 3;
  // Several judgements fold whatever the length of the text, because a folded card shows just the
  // first of them.
  const folds = isLong(replyContent, lines, LINE) || (judgements?.length ?? 0) > 1;
  const hasAdvice = advicesOf(answer).length > 0;
  // The viewer's own latest words are never behind a press, nor is the advice that they have asked for.
  const isWhole = isOpen || isOwn || hasAdvice || thread.isPictured || said > found || isAwaited(thread, answer);
  /** The part that is folded away. */
  const rest = folds ? 'whole' : said > 0 ? 'below' : answer.infer ? 'toReasoning' : undefined;
  // A short answer can be folded too: its text is then complete, and only the parts below are
  // missing. The press names what it brings, looking first for cut text, then for words or gifts,
  // then for reasoning. If none of these is there, no press is drawn.
  return (
    <View style={[styles.card, thread.isNew('pprIds', answer.id) && {borderColor: colours.accent}]}>
      <View style={styles.head}>
        <Avatar isNamed emblem={user.emblem} source={user.headPhotoSource} name={user.nickName} userId={user.id} />
        <View style={styles.person}>
          <View style={styles.line}>
            <PersonName name={user.nickName} userId={user.id} style={styles.name} />
            {(isOwn || answer.isInviteMaster) && (
              <AdaptorText style={[styles.own, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
                {t(`bus.question.${isOwn ? 'mine' : 'invited'}`)}
              </AdaptorText>
            )}
            <AdaptorText style={[styles.note, styles.time]}>
              {t('bus.question.floor', {number: answer.floorNum})} · {timestampFormat(replyTime, true)}
            </AdaptorText>
          </View>
          <AdaptorText numberOfLines={1} style={styles.note}>
            {standingOf(answer, thread.chart.paiPanTypeId)}
          </AdaptorText>
        </View>
        <Stamp evaluation={markOf(answer.exprReplys)} isDivine={isDivine(answer.exprReplys, thread.viewer.askerId)} />
      </View>
      {judgements?.length ? (
        <Judgements judgements={isWhole ? judgements : judgements.slice(0, 1)} />
      ) : (
        <Words text={replyContent} lines={folds && !isWhole ? lines : undefined} />
      )}
      {isWhole && (
        <>
          <Reasoning thread={thread} answer={answer} />
          <FateAdvice thread={thread} answer={answer} />
          <Talk thread={thread} floor={answer} />
          <Rewards
            rewards={answer.rewards}
            viewerId={thread.reader.userId}
            isNew={id => thread.isNew('rewardIds', id)}
          />
        </>
      )}
      <Acts thread={thread} floor={answer} page={page} isShort={!isWhole}>
        {!isWhole && rest && (
          <Press style={styles.more} onPress={() => open(true)}>
            <AdaptorText style={[styles.moreText, {color: colours.accentStrong}]}>
              {t(`bus.question.${rest}`)}
            </AdaptorText>
          </Press>
        )}
      </Acts>
    </View>
  );
});

/** So many signs stand in a line on a usual phone. */
const LINE = 18;

/** The words and gifts below an answer, as far as the reader gets to see them. */
function saidBelow({reader}: Thread, answer: MasterReply) {
  // Withheld words count as well, so that the reader learns of them: 2 words, 1 withheld and 1
  // gift make 4.
  const {words, withheld} = talkOf(answer, reader);
  return words.length + withheld + (answer.rewards?.length ?? 0);
}

/** A message has led to the answer or to what was said below it, or its master waits for a word. Then nothing is left out. */
function isAwaited(thread: Thread, answer: MasterReply) {
  const {exprReplys = [], rewards = [], id} = answer;
  // The last check looks for a master's follow-up question on which this reader can still act;
  // once nothing can be done about it, it no longer keeps the card open.
  return (
    thread.isNew('pprIds', id) ||
    rewards.some(reward => thread.isNew('rewardIds', reward.id)) ||
    exprReplys.some(
      head => thread.isNew('erIds', head.id) || head.subReplys?.some(sub => thread.isNew('srIds', sub.id)),
    ) ||
    talkOf(answer, thread.reader).words.some(({type, acts}) => type === 'pumpAsk_master' && acts.length > 0)
  );
}

/** A first sentence of so many signs is the answer in short. */
const SHORT = 16;

function Words({text, lines}: {text: string; lines?: number}) {
  // Takes the text up to its first closing mark. If a line break comes before the mark, or there
  // is no mark, nothing matches and first is empty.
  const [first = ''] = text.match(/^[^。！？\n]+[。！？]/) ?? [];
  // In 能成。要等到秋天。 the first three signs become the head. A sentence of 17 signs is too long for
  // one, and a text that is a single sentence has nothing to stand out from.
  const head = first.length <= SHORT && first.length < text.length ? first : '';
  // The head is nested in the same text, so both flow on as one paragraph and the limit on lines
  // counts them together.
  return (
    <AdaptorText byPeople selectable numberOfLines={lines} style={styles.text}>
      {head !== '' && (
        <AdaptorText byPeople style={[styles.text, styles.first]}>
          {head}
        </AdaptorText>
      )}
      {text.slice(head.length)}
    </AdaptorText>
  );
}

/**
 * The border is there from the start in the card's own colour, so marking an answer as new changes
 * only the colour and moves nothing.
 */
const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    marginBottom: 0,
    padding: space.padding,
    paddingBottom: 6,
    borderRadius: space.radius,
    borderWidth: 1,
    borderColor: colours.card,
    backgroundColor: colours.card,
  },
  head: {flexDirection: 'row', alignItems: 'center', gap: 10},
  person: {flex: 1},
  line: {...inFront, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8},
  name: {flexShrink: 1, fontSize: type.body, lineHeight: 23, fontWeight: '600', color: colours.ink},
  own: {paddingHorizontal: 5, borderRadius: 4, fontSize: type.caption, lineHeight: 16, overflow: 'hidden'},
  note: {fontSize: type.side, lineHeight: 19, color: colours.faint},
  time: {marginLeft: 'auto'},
  more: {marginRight: 'auto', paddingRight: 12},
  moreText: {fontSize: type.text, lineHeight: 24},
  first: {fontWeight: '600'},
  text: {marginTop: 10, fontSize: type.body, lineHeight: 27, color: colours.ink},
});
