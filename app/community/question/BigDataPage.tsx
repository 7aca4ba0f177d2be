/*
 * Shows the readings of one chart as cards, which chips can narrow to a single label. The load
 * function fetches the chart and its readings together and puts both into a new Thread, which
 * ThreadPage hands to the render function. Above the list, Asked shows whatever cardOf finds still
 * open about the chart. An event for the same chart raises a counter that serves as ThreadPage's
 * key, so an answer given here leads to a page built anew.
 */
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {CareFoot, HelpCard, HelpInSight} from './Care.tsx';
import {cardOf, mayBuy} from './cardOf.ts';
import {shownLabels} from './floors.ts';
import {LockedReadings} from './LockedReadings.tsx';
import {Matters} from './Matters.tsx';
import {answerTo, Reading, readingsKey} from './Readings.tsx';
import type {BigData} from './records.ts';
import {Thread} from './Thread.ts';
import {ThreadPage} from './ThreadPage.tsx';
import {Verdict} from './Verdict.tsx';

/**
 * The chips and the filter below both take their names from here, so a label that shownLabels
 * leaves out can neither be chosen nor matched.
 */
const namesOf = ({labels}: BigData) => shownLabels(labels).map(({labelName}) => labelName);

/** All that the service has read from a chart, by what it speaks of. */
export function BigDataPage() {
  const {paiPanId = 0, shareKey = ''} = usePageData<'bigDataPage'>();
  // An index into the names built below, not a label. 0 stands for the entry that shows
  // everything, so the filter tests for it before it looks at labels.
  const [chosen, choose] = useState(0);
  const [turn, setTurn] = useState(0);
  // What its owner presses here is read at once.
  useEffect(() => {
    const told = emitter.addListener('checkPaiPanDataSuccess', changed => {
      // The event carries the id of the chart that changed, and those of other charts are passed
      // over.
      if (changed.paiPanId === paiPanId) setTurn(last => last + 1);
    });
    return () => told.remove();
  }, [paiPanId]);
  const load = async () => {
    // Neither request needs the other's result, so they run side by side. If one fails, load fails
    // as a whole and no half-filled thread is shown.
    const [chart, {bigDataList, readingLock}] = await Promise.all([
      PaiPanService.getPaiPanData(paiPanId, false, shareKey),
      ask('bzExprBbsAction', 'getBbsSubExpr', {paiPanId, shareKey}),
    ]);
    if (!chart) throw new Error('The chart did not come');
    const thread = new Thread(chart);
    thread.store.setReadings(bigDataList, readingLock);
    return {thread, chart};
  };
  // A changed key makes React drop the old ThreadPage with its state and mount a new one. The
  // counter has to live out here to outlast that.
  return (
    <ThreadPage key={turn} title={t('bus.question.everyReading')} load={load}>
      {thread => {
        // The Set keeps a label that several readings share from giving several chips. Readings
        // labelled A, A and B give three names and the chips appear; with A alone there are two
        // names, and no choice is offered.
        const names = [t('bus.question.everyLabel'), ...new Set(thread.readings.flatMap(namesOf))];
        return (
          <>
            <Asked thread={thread} />
            {names.length > 2 && <Chips oneLine onGround names={names} chosen={chosen} onChoose={choose} />}
            {thread.readings
              .filter(reading => !chosen || namesOf(reading).includes(names[chosen]))
              .map(reading => (
                <Card key={reading.id} style={styles.reading}>
                  <Reading thread={thread} reading={reading} />
                </Card>
              ))}
            {thread.lock && (
              <Card style={styles.reading}>
                <LockedReadings thread={thread} />
              </Card>
            )}
            {(thread.readings.length > 0 || !thread.isAsker) && (
              <AdaptorText style={styles.end}>
                {t(`bus.question.${thread.readings.length ? 'readingsEnd' : 'noReadings'}`)}
              </AdaptorText>
            )}
            {thread.isAsker && thread.isPlain && mayBuy({paipan: thread.chart}) && (
              <Button
                kind="soft"
                style={styles.ask}
                onPress={() => gotoCheck('releasePage', undefined, {paipanId: paiPanId}).catch(() => {})}
              >
                {t('bus.question.askMaster')}
              </Button>
            )}
          </>
        );
      }}
    </ThreadPage>
  );
}

/** What has to be settled with its owner before a chart is read. */
function Asked({thread}: {thread: Thread}) {
  const {chart: paipan} = thread;
  const card = cardOf(paipan);
  const answer = answerTo(thread);
  // A card shows one thing at a time, so at most one of the last three parts appears. HelpInSight
  // draws nothing for help and care, but it can stand above the matters.
  return (
    <>
      <HelpInSight card={card} answer={answer} />
      {card?.shows === 'help' && <HelpCard help={card.help} answer={answer} />}
      {card?.shows === 'care' && <CareFoot answer={answer} />}
      {card?.shows === 'matters' && (
        <Verdict
          title={t(readingsKey(paipan))}
          answer={t('bus.question.card.matter')}
          foot={<Matters paipan={paipan} answer={answer} />}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // It has margins of its own.
  reading: {padding: 0},
  ask: {marginHorizontal: space.margin, marginBottom: space.margin},
  end: {padding: 20, fontSize: type.side, lineHeight: 20, textAlign: 'center', color: colours.faint},
});
