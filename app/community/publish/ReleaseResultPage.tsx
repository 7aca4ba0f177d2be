import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {ReleaseMode} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {DoneCard} from '../../ground/kit/DoneCard.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {askForNotices} from '../messages/index.ts';
import {ReleaseActivity} from './ReleaseActivity.tsx';

/** The question is on its way: what happens now, and until when. */
export function ReleaseResultPage() {
  const {paiPanId, isRaised} = usePageData<'releaseResultPage'>();
  useEffect(() => void askForNotices(), []);
  return (
    <Page title={isRaised ? '追加成功' : '发布成功'} footer={<Button onPress={() => router.goBack()}>完成</Button>}>
      <DoneCard title={isRaised ? '悬赏已追加' : '占问已发布'}>
        大师一有回答，我们就通知您。回答也会出现在这一卦的下面。
      </DoneCard>
      {Number(paiPanId) > 0 && (
        <Loaded load={() => ask('dovAroZevoint', 'getPanAptData', {paiPanId: Number(paiPanId)})} waiting={<View />}>
          {({panAptUsers, reChangeModeData: offer}) =>
            offer && (
              <>
                <Rows>
                  {offer.releaseMode === ReleaseMode.default ? (
                    // An asker who has paid later comes here before they have chosen.
                    <Row
                      title="选择由谁解读"
                      note="现在不选，稍后自动转为公开悬赏"
                      onPress={() => router.replace('releaseModeChoicePage', {paiPanId: Number(paiPanId)})}
                    />
                  ) : (
                    <Row
                      title="由谁解读"
                      value={
                        panAptUsers.length
                          ? panAptUsers.map(({appointUser}) => appointUser.name).join('、')
                          : `先到的 ${offer.places} 位大师`
                      }
                    />
                  )}
                  <Row title="每位至少" value={`${offer.leastWords} 字`} />
                  <Row
                    title="悬赏还有"
                    value={
                      <TimeLeft until={offer.stopTime} style={styles.left}>
                        {left => left}
                      </TimeLeft>
                    }
                  />
                </Rows>
                {/* The way here may have led past other pages, which know of no order. */}
                {offer.orderId > 0 && <ReleaseActivity orderId={offer.orderId} />}
              </>
            )
          }
        </Loaded>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({left: {fontSize: type.text, color: colours.faint}});
