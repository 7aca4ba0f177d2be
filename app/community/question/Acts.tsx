import Ellipsis from 'lucide-react-native/icons/ellipsis';
import {observer} from 'mobx-react-lite';
import type {ReactElement, ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {CoachMark} from '../../ground/kit/CoachMark.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {isBzPaiPan} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {Config} from './Config.ts';
import {FeedbackEvaluation} from './evaluations.ts';
import {showFloorMenu} from './floorMenu.tsx';
import {GuideReward, isGuided} from './GuideReward.tsx';
import {isDue} from './isDue.ts';
import {mainAct} from './mainAct.ts';
import {RatingSheet} from './RatingSheet.tsx';
import {actOn} from './actOn.ts';
import {type Act, actsOf, type Floor} from './talk.ts';
import type {Thread} from './Thread.ts';

type Props = {
  thread: Thread;
  floor: Floor;
  /** Given where the page has a main button, which may ask for the same as one of these. */
  page?: ResultPageHandler;
  /** Only the beginning of the answer stands above. */
  isShort?: boolean;
  /** Stands at the left end of the row, opposite the buttons. */
  children?: ReactNode;
};

/** The viewer's buttons for an answer; the last one is wanted of them most. */
export const Acts = observer(function Acts({thread, floor, page, isShort = false, children}: Props) {
  const {isUnLocked, viewer} = thread;
  const acts = actsOf(floor, viewer, {isUnLocked, editTime: Config.reply.assertionEditTime});
  const press = (act: Act) => actOn(thread, floor, act);
  const guided = !isShort && acts.includes('reward') && isGuided(floor) ? floor : undefined;
  const judgesAtOnce = floor.dataType === 1 && isBzPaiPan(thread.chart.paiPanTypeId) && acts.includes('feedback');
  const maySeekAdvice = thread.isAsker && floor.dataType === 2 && !floor.isSoughtChangeFate;
  /** A new answer is read first: nothing lies over it. */
  const isRead = !thread.isNew('pprIds', floor.id);
  const isTime = isDue(floor);
  const askedBelow = page && floor === thread.nextToJudge ? mainAct(page) : undefined;
  const shown = acts.filter(
    act => act !== askedBelow && !(act === 'reward' && guided) && !(act === 'feedback' && judgesAtOnce),
  );
  return (
    <>
      {guided && <GuideReward thread={thread} floor={guided} onPress={() => press('reward')} />}
      <View style={styles.acts}>
        {children}
        {shown.map(act => (
          <Marked key={act} act={isTime && !thread.viewer.isOffering ? act : undefined}>
            <Press style={styles.act} onPress={() => press(act)}>
              <AdaptorText
                style={[styles.text, act === 'feedback' && isTime && [styles.main, {color: colours.accentStrong}]]}
              >
                {t(`bus.question.act.${act}`)}
              </AdaptorText>
            </Press>
          </Marked>
        ))}
        {judgesAtOnce && <AtOnce thread={thread} floor={floor} />}
        <Marked act={maySeekAdvice && isRead ? 'more' : undefined}>
          <Press aria-label={t('bus.question.more')} style={styles.more} onPress={() => showFloorMenu(thread, floor)}>
            <Sign icon={Ellipsis} size={20} color={colours.soft} />
          </Press>
        </Marked>
      </View>
    </>
  );
});

const SURE = [FeedbackEvaluation.ACCURATE, FeedbackEvaluation.INACCURATE, FeedbackEvaluation.UNCERTAIN];

/** A person who reads about their own life knows at once whether it is so. */
const AtOnce = ({thread, floor}: {thread: Thread; floor: Floor}) =>
  SURE.map(evaluation => (
    <Press key={evaluation} style={styles.act} onPress={() => RatingSheet.show(thread, floor, evaluation)}>
      <AdaptorText style={[styles.text, styles.main, {color: colours.accentStrong}]}>
        {t(`bus.question.judgement.${evaluation}`)}
      </AdaptorText>
    </Press>
  ));

/** Askers are shown once where they say how it went, which masters live by, and where they learn what they can do. */
function Marked({act, children}: {act: Act | 'more' | undefined; children: ReactElement}) {
  if (act === 'feedback') {
    return (
      <CoachMark kind="feedback" text={t('bus.question.feedbackMark')} isNeeded={hasJudgedLittle}>
        {children}
      </CoachMark>
    );
  }
  if (act !== 'more') return children;
  return (
    <CoachMark kind="qiuYun" text={t('bus.question.fateAdvice.mark')}>
      {children}
    </CoachMark>
  );
}

const hasJudgedLittle = async () => (await ask('publicReply', 'getUserFeedbackNum')).num < Config.maskTip.feedbackNum;

const styles = StyleSheet.create({
  acts: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', alignItems: 'center', marginRight: -12},
  act: {paddingHorizontal: 10, alignItems: 'center'},
  more: {alignItems: 'center'},
  text: {fontSize: type.text, color: colours.soft},
  main: {fontWeight: '600'},
});
