/*
 * Chooses what stands at the bottom of a chart's page and what a press on it does. The cases come
 * in a fixed order: a writing in progress, help for somebody in need, a care card, and only then
 * the act that `mainAct` names for this viewer and moment. That act leads to a release button, a
 * main button with its handler from a table, or a line of words that says why nothing can be done.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {MAXIMS, phrasesOf} from '../../../almanac/liuyao/phrasesOf.ts';
import {isLyPaiPan, PaiPanService} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {callsOf, HelpCalls} from '../../ground/kit/HelpCalls.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {answer} from './answer.ts';
import {CareFoot} from './Care.tsx';
import {cardOf, helpOf} from './cardOf.ts';
import {type MainAct, mainAct} from './mainAct.ts';
import {offerOf} from './Offer.ts';
import {questionPlaces} from './places.ts';
import {ReleaseButton} from './ReleaseButton.tsx';
import {actOn} from './actOn.ts';
import type {Act} from './talk.ts';
import {threadOf} from './Thread.ts';
import {publishForNothing} from './unlockReadings.ts';
import {WritingPanel} from './WritingPanel.tsx';
import {draftOf} from './writing.ts';

/** The foot of a chart's page: the place to write while somebody does, or the main button. */
export function questionFoot(page: ResultPageHandler) {
  const thread = page.isSave ? threadOf(page) : undefined;
  const writing = thread?.pen.writing;
  if (thread && writing) {
    const phrases = isLyPaiPan(thread.chart.paiPanTypeId) ? [...phrasesOf(page.data.guaxiang), ...MAXIMS] : [];
    // The key comes from the draft: when it changes, React mounts a new panel instead of carrying
    // the state of the former writing along.
    return <WritingPanel key={draftOf(writing)} thread={thread} writing={writing} phrases={phrases} />;
  }
  // Once there is help, nothing below is reached: without calls to show, the foot stays empty
  // rather than falling back to a button.
  const help = helpOf(page);
  // In the place of all other buttons: nobody in need is offered anything to buy.
  if (help) return callsOf(help).length ? <HelpCalls help={help} /> : undefined;
  if (cardOf(page.paipan)?.shows === 'care') return <CareFoot answer={page.answerCard} />;
  // Undefined until enough is known to choose. The empty bar then keeps the height of a button
  // free, so that the page doesn't jump.
  const act = mainAct(page);
  // A button that changes under the finger would mislead.
  if (!act) return <View style={styles.bar} />;
  if (act === 'save' || act === 'findMaster') return <ReleaseButton page={page} />;
  if (act !== 'nothing') return <MainButton page={page} act={act} />;
  // Askers get no foot at all here. For others `||` lets an empty reason, too, give way to the
  // words for a full question.
  const why = thread?.isAsker ? undefined : thread?.data?.whyNoAnswer || t('bus.grab.full');
  return why ? (
    <View style={styles.bar}>
      <AdaptorText style={styles.text}>{why}</AdaptorText>
    </View>
  ) : undefined;
}

/**
 * The table below needs an entry for each of these: a new act in `MAIN_ACTS` doesn't compile until
 * it is handled there or excluded here.
 */
type Pressed = Exclude<MainAct, 'save' | 'findMaster' | 'nothing'>;

/**
 * Does nothing when no answer is left to judge.
 */
function actOnNext(page: ResultPageHandler, act: Act) {
  const thread = threadOf(page);
  if (thread.nextToJudge) actOn(thread, thread.nextToJudge, act);
}

const presses: Record<Pressed, (page: ResultPageHandler) => unknown> = {
  publishForNothing: page => publishForNothing(threadOf(page)),
  choose: page => offerOf(page).choose(),
  invite: page => questionPlaces.use.invite?.(page.paipanId),
  raise: page => offerOf(page).raise(),
  pumpAsk: page => actOnNext(page, 'pumpAsk'),
  reward: page => actOnNext(page, 'reward'),
  feedback: page => actOnNext(page, 'feedback'),
  askAnew: ({paipan: {type1}}) =>
    gotoCheck('qiuCeGuide', undefined, {title: t('bus.question.main.askAnew'), type1Id: type1}),
  askAgain: page => PaiPanService.republishPaiPan(page.paipanId),
  // This act and the next two share one handler; what differs is the button's label, look and
  // note.
  takeSeat: page => answer(threadOf(page)),
  write: page => answer(threadOf(page)),
  addWords: page => answer(threadOf(page)),
  takeExam: () => leadTo('startExamPage'),
  askToo({paipan: {type1, type2}}) {
    return gotoCheck('guideMeasurePage', undefined, {type1, type2});
  },
};

const MainButton = observer(function MainButton({page, act}: {page: ResultPageHandler; act: Pressed}) {
  const {lock, data, total} = threadOf(page);
  // All notes are made, but only the one for `act` is shown. `freeOffer` is in whole coins and
  // `coinText` gets tenths, hence `tenthsOf`.
  const notes: Partial<Record<Pressed, string>> = {
    takeSeat: t('bus.question.main.takeSeatNote'),
    publishForNothing: t('bus.question.main.publishForNothingNote', {reward: coinText(tenthsOf(lock?.freeOffer ?? 0))}),
    takeExam: data?.whyNoAnswer,
    askAnew: page.paipan.isRemoved ? '这个占问违反行为规范，不能公开' : undefined,
  };
  const button = (
    <Button kind={act === 'addWords' ? 'soft' : 'main'} note={notes[act]} onPress={() => presses[act](page)}>
      {t(`bus.question.main.${act === 'feedback' && total > 1 ? 'feedbackNext' : act}`)}
    </Button>
  );
  const offer = offerOf(page);
  // Only somebody who is still to write, and has a place of their own, can give it up.
  if (act !== 'write' || !offer.own) return button;
  return (
    <Buttons>
      <Button kind="soft" onPress={offer.leave}>
        {t('bus.grab.leave')}
      </Button>
      {button}
    </Buttons>
  );
});

const styles = StyleSheet.create({
  bar: {minHeight: space.button, justifyContent: 'center', paddingHorizontal: space.padding},
  text: {fontSize: type.text, lineHeight: 21, textAlign: 'center', color: colours.soft},
});
