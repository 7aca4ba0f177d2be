import PencilLine from 'lucide-react-native/icons/pencil-line';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {MAXIMS, phrasesOf} from '../../../almanac/liuyao/phrasesOf.ts';
import {isLyPaiPan, PaiPanService, ReleaseMode} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {StackNavigator} from '../../ground/shell/StackNavigator.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {questionPlaces} from './places.ts';
import {type Thread, threadOf} from './Thread.ts';
import {WritingPanel} from './WritingPanel.tsx';
import {draftOf} from './writing.ts';

/** What stands at the foot of a question: a place to write, or why there is none. Nothing for a chart that takes no answers. */
export function questionFoot(page: ResultPageHandler) {
  if (!page.isSave) return undefined;
  const thread = threadOf(page);
  const {pen, isAsker, viewer, chart} = thread;
  const {writing} = pen;
  if (writing) {
    const phrases = isLyPaiPan(chart.paiPanTypeId) ? [...phrasesOf(page.data.guaxiang), ...MAXIMS] : [];
    return <WritingPanel key={draftOf(writing)} thread={thread} writing={writing} phrases={phrases} />;
  }
  if (isAsker) return viewer.isOver ? <AskAgain thread={thread} /> : undefined;
  return <AnswerBar thread={thread} />;
}

/** How the user stands with the exams that lead to answering. */
const NOT_ADMITTED = 0;
const CONDUCT_AGAIN = 3;

/** Opened once there is one. */
const EXAM = 'startExamPage';

const AnswerBar = observer(function AnswerBar({thread}: {thread: Thread}) {
  const {data} = thread;
  const mustPass = [NOT_ADMITTED, CONDUCT_AGAIN].includes(userZyDataStore.getUserZyData()?.isNewEnterState ?? -1);
  // What may be done here is known with the answers; a word that changes under the finger would mislead.
  if (!data) return <View style={styles.bar} />;
  if (data.whyNoAnswer) {
    const isOpen = !thread.isUnLocked && !thread.viewer.isDeleted && thread.chart.releaseMode !== ReleaseMode.personal;
    return (
      <View style={styles.bar}>
        <AdaptorText style={styles.text}>{data.whyNoAnswer}</AdaptorText>
        {mustPass && isOpen && StackNavigator.isStackPage(EXAM) && (
          <Press reach={10} style={styles.exam} onPress={() => leadTo(EXAM)}>
            <AdaptorText style={[styles.text, {color: colours.accentStrong}]}>{t('bus.question.exam')}</AdaptorText>
          </Press>
        )}
      </View>
    );
  }
  const {takePlace} = questionPlaces.use;
  const takesPlace = takePlace && data.takesPlace;
  const open = async () => {
    if (!(await loggedIn(t('bus.question.loginToWrite')))) return;
    const {id, user} = thread.chart;
    if (takesPlace) {
      if (!(await takePlace(id))) return;
      thread.store.notePlace();
    }
    thread.pen.write({kind: 'joinDisscuss', to: {id: user.id, nickName: user.name}});
  };
  return (
    <Press style={styles.bar} pressedStyle={styles.pressed} onPress={() => void open()}>
      <Sign icon={PencilLine} size={18} color={colours.soft} />
      <AdaptorText style={styles.text}>{t(`bus.question.${takesPlace ? 'take' : 'write'}`)}</AdaptorText>
      {takesPlace && <AdaptorText style={styles.note}>{t('bus.question.takeNote')}</AdaptorText>}
    </Press>
  );
});

/** When the reward has ended, there is more to be learnt only by asking again. */
const AskAgain = ({thread}: {thread: Thread}) => (
  <Button kind="soft" onPress={() => PaiPanService.republishPaiPan(thread.chart.id)}>
    {t('bus.question.askAgain')}
  </Button>
);

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 10,
    minHeight: space.button,
    paddingHorizontal: space.padding,
    borderRadius: space.button / 2,
    backgroundColor: colours.ground,
  },
  pressed: {backgroundColor: colours.hairline},
  text: {flexShrink: 1, fontSize: type.body, color: colours.soft},
  exam: {marginLeft: 'auto'},
  note: {marginLeft: 'auto', fontSize: type.side, color: colours.soft},
});
