/*
 * Shows a single answer or reading of a chart, with a button that leads to the whole question.
 * loadFloor fetches the chart and the one floor asked for, and puts both into a new Thread. The
 * page draws the answers and the readings from that thread, without having to know which kind was
 * requested.
 */
import {StyleSheet} from 'react-native';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {Answer} from './Answer.tsx';
import {Reading} from './Readings.tsx';
import {Thread} from './Thread.ts';
import {ThreadPage} from './ThreadPage.tsx';

/**
 * Which of the last two ids is set decides what is loaded. If both are, lySubExprId wins.
 */
type Floor = {paiPanId: number; shareKey?: string; paiPanReplyId?: number; lySubExprId?: number};

/** One answer or reading with its whole talk, for those who come from elsewhere. */
export function FloorDetailPage() {
  // The rest keeps shareKey for the button below, which passes it on when it opens the whole
  // question.
  const {paiPanId = 0, ...floor} = usePageData<'floorDetailPage'>();
  return (
    <ThreadPage title={t('bus.question.oneAnswer')} load={() => loadFloor({paiPanId, ...floor})}>
      {thread => (
        <>
          {thread.store.getProfessionalReplyDataSource().map(answer => (
            <Answer isAlone key={answer.id} thread={thread} answer={answer} />
          ))}
          {thread.readings.map(reading => (
            <Card key={reading.id} style={styles.reading}>
              <Reading isWhole thread={thread} reading={reading} />
            </Card>
          ))}
          <Button
            kind="plain"
            style={styles.whole}
            onPress={() => PaiPanService.goPaiPanPage(paiPanId, floor.shareKey)}
          >
            {t('bus.question.wholeQuestion')}
          </Button>
        </>
      )}
    </ThreadPage>
  );
}

async function loadFloor({paiPanId, shareKey = '', paiPanReplyId, lySubExprId}: Floor) {
  // An lySubExprId of 0 counts as missing, just like undefined, and leads to the request for an
  // answer. Both requests run at once, and the failure of either fails the load.
  const [chart, found] = await Promise.all([
    PaiPanService.getPaiPanData(paiPanId, false, shareKey),
    lySubExprId
      ? ask('publicPaiPan', 'getLySubExprData', {paiPanId, shareKey, lySubExprId})
      : ask('publicPaiPan', 'getPaiPanReplyData', {paiPanId, shareKey, paiPanReplyId: paiPanReplyId ?? 0}),
  ]);
  if (!chart) throw new Error('The chart did not come');
  const thread = new Thread(chart);
  // The key in the reply tells the two kinds apart, for TypeScript too. Only the list that came is
  // handed to the store, under the name the store expects for it.
  const floors = 'lySubExprData' in found ? {lySubExprs: found.lySubExprData} : {paipanReplys: found.paiPanReplyData};
  thread.store.setPaiPanData(floors);
  return {thread, chart};
}

const styles = StyleSheet.create({
  // It has margins of its own.
  reading: {padding: 0},
  whole: {margin: space.margin, backgroundColor: colours.card},
});
