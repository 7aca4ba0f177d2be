/*
 * Shows how readers have voted on a reading and lets a reader add a vote with a reason. Pressing a
 * side first checks for an earlier vote, then for a login, and only then opens a sheet for the
 * words. Once the request has succeeded, the reading itself is changed, and since the row observes
 * it, the bar, the shares and the marked side follow without a reload.
 */
import ThumbsDown from 'lucide-react-native/icons/thumbs-down';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import type {ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {WritingSheet} from '../../ground/kit/WritingSheet.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FeedbackEvaluation} from './evaluations.ts';
import type {BigData} from './records.ts';
import type {Thread} from './Thread.ts';

const {ACCURATE, INACCURATE} = FeedbackEvaluation;
/**
 * Stands for no vote by this reader, whether the reading carries it or has no replyType at all.
 */
const NONE = -1;
const MOST = 500;
const text = (key: string, values?: object) => t(`bus.question.vote.${key}`, {...values});

/** In whole percent. Without votes neither side has any. */
function sharesOf({right, wrong}: {right: number; wrong: number}) {
  // The test for a sum of zero avoids dividing zero by zero. With 2 right and 1 wrong, 66.7 is
  // rounded to 67.
  const share = right + wrong ? Math.round((right * 100) / (right + wrong)) : 0;
  // Taken as the remainder instead of being rounded by itself, so the two sides add up to 100
  // whenever there are votes: 67 leaves 33.
  return {right: share, wrong: wrong ? 100 - share : 0};
}

/** The readers' votes on a reading. Each reader votes once, and says why. */
export const ReadersVote = observer(function ReadersVote({thread, reading}: {thread: Thread; reading: BigData}) {
  const {votes, replyType = NONE} = reading;
  // The asker gets no row. A reading without votes gets none either, and write relies on that when
  // it raises a count.
  if (!votes || thread.isAsker) return null;
  const shares = sharesOf(votes);
  const vote = async (evaluation: number) => {
    // A reader who has voted gets a message on either side, so a vote can't be changed or
    // withdrawn here.
    if (replyType !== NONE) return Toast.show(text('again'));
    // The login is awaited, and the sheet opens only if it came about.
    if (await loggedIn(text('login'))) write(thread, reading, evaluation);
  };
  return (
    <View style={styles.row}>
      <Side icon={ThumbsUp} name={text('right')} isChosen={replyType === ACCURATE} onPress={() => vote(ACCURATE)} />
      <View style={styles.middle}>
        <View style={styles.track}>
          <View style={[styles.bar, {width: `${shares.right}%`, backgroundColor: colours.accentStrong}]} />
        </View>
        <View style={styles.shares}>
          <AdaptorText style={styles.share}>{text('rightShare', {share: shares.right})}</AdaptorText>
          <AdaptorText style={styles.share}>{text('wrongShare', {share: shares.wrong})}</AdaptorText>
        </View>
      </View>
      <Side
        icon={ThumbsDown}
        name={text('wrong')}
        isChosen={replyType === INACCURATE}
        onPress={() => vote(INACCURATE)}
      />
    </View>
  );
});

type SideProps = {icon: ComponentType<any>; name: string; isChosen: boolean; onPress(): unknown};

function Side({icon, name, isChosen, onPress}: SideProps) {
  const color = isChosen ? colours.accentStrong : colours.soft;
  return (
    <Press aria-pressed={isChosen} style={styles.side} onPress={() => void onPress()}>
      <Sign icon={icon} size={20} color={color} />
      <AdaptorText style={[styles.name, {color}]}>{name}</AdaptorText>
    </Press>
  );
}

function write({chart: {id: paiPanId, shareKey}}: Thread, reading: BigData, evaluation: number) {
  const {id: feedbackId, exprId} = reading;
  // The key holds the reading but not the side, so both sides share one draft.
  const draft = ['readersVote', feedbackId] as const;
  WritingSheet.show({
    placeholder: text(evaluation === ACCURATE ? 'whyRight' : 'whyWrong'),
    draft,
    maxLength: MOST,
    action: t('bus.question.submit'),
    // The result tells the sheet whether the words have gone out: false after a failed request,
    // true after a vote.
    async onSend(content) {
      const said = {paiPanId, shareKey, dataType: 1, feedbackId, evaluation, exprId, content};
      const options = {busy: true, draft: {place: draft}};
      // A rejected request becomes undefined here, so that a failure ends in the return below
      // instead of an exception.
      const sent = await ask('publicReply', 'saveFeedbackForApp', said, options).catch(() => undefined);
      // The request has said why not.
      if (!sent) return false;
      // After an await the code is outside any MobX action. This one groups both changes, so
      // observers never see the new mark with the old count.
      runInAction(() => {
        reading.replyType = evaluation;
        // The count is raised locally: from 2 right and 1 wrong, a vote for right makes 3 and 1,
        // and the row shows 75 and 25.
        reading.votes![evaluation === ACCURATE ? 'right' : 'wrong']++;
      });
      Toast.show(sent.succText);
      return true;
    },
  });
}

/**
 * Digits of equal width keep the shares steady when their numbers change.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 10},
  side: {alignItems: 'center', gap: 2},
  name: {fontSize: type.side, lineHeight: 18},
  middle: {flex: 1, gap: 6},
  track: {height: 8, borderRadius: 4, backgroundColor: colours.hairline, overflow: 'hidden'},
  bar: {height: 8, borderRadius: 4},
  shares: {flexDirection: 'row', justifyContent: 'space-between'},
  share: {fontSize: type.side, lineHeight: 18, color: colours.soft, fontVariant: ['tabular-nums']},
});
