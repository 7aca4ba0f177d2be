import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {FoldGuaxiang} from '../../charts/result/index.ts';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {Answer} from './Answer.tsx';
import {ANSWER_SAVED} from './places.ts';
import {Reading} from './Readings.tsx';
import {Thread} from './Thread.ts';
import {WritingPanel} from './WritingPanel.tsx';
import {draftOf} from './writing.ts';

type Floor = {paiPanId: number; paiPanReplyId?: number; lySubExprId?: number};

/** One answer or reading with its whole talk, for those who come from elsewhere. */
export const FloorDetailPage = observer(function FloorDetailPage() {
  const {paiPanId = 0, ...floor} = usePageData<'floorDetailPage'>();
  const [thread, setThread] = useState<Thread>();
  const load = async () => {
    const found = await loadFloor({paiPanId, ...floor});
    setThread(found.thread);
    return found;
  };
  useEffect(() => {
    const saved = thread && emitter.addListener(ANSWER_SAVED, thread.takeSaved);
    return () => saved?.remove();
  }, [thread]);
  const writing = thread?.writing;
  return (
    <Page
      title={t('bus.question.oneAnswer')}
      footer={writing && <WritingPanel key={draftOf(writing)} thread={thread} writing={writing} phrases={[]} />}
    >
      <Loaded load={load}>
        {({chart, thread: {store}, thread: own}) => (
          <>
            <FoldGuaxiang data={chart} />
            {store.getProfessionalReplyDataSource().map(answer => (
              <Answer key={answer.id} thread={own} answer={answer} />
            ))}
            {store.getBigDataDataSource().map(reading => (
              <Card key={reading.id} style={styles.reading}>
                <Reading thread={own} reading={reading} />
              </Card>
            ))}
            <Button kind="plain" style={styles.whole} onPress={() => PaiPanService.goPaiPanPage(paiPanId)}>
              {t('bus.question.wholeQuestion')}
            </Button>
          </>
        )}
      </Loaded>
    </Page>
  );
});

async function loadFloor({paiPanId, paiPanReplyId, lySubExprId}: Floor) {
  const [chart, found] = await Promise.all([
    PaiPanService.getPaiPanData(paiPanId),
    lySubExprId
      ? ask('publicPaiPan', 'getLySubExprData', {paiPanId, lySubExprId})
      : ask('publicPaiPan', 'getPaiPanReplyData', {paiPanId, paiPanReplyId: paiPanReplyId ?? 0}),
  ]);
  if (!chart) throw new Error('The chart did not come');
  const thread = new Thread(chart);
  const floors = 'lySubExprData' in found ? {lySubExprs: found.lySubExprData} : {paipanReplys: found.paiPanReplyData};
  thread.store.setPaiPanData(floors);
  return {thread, chart};
}

const styles = StyleSheet.create({
  // It has margins of its own.
  reading: {padding: 0},
  whole: {margin: space.margin, backgroundColor: colours.card},
});
