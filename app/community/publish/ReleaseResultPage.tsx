/*
 * Confirms a publication or a raise, and shows who will answer, how much at least and how long the
 * offer lasts. The chart and its offer are loaded together and checked, and only a running offer
 * is handed on to `Published`. That draws what was loaded and doesn't ask for it again, while
 * `isRaised` changes nothing but the wording.
 */
import {useEffect} from 'react';
import {StyleSheet} from 'react-native';
import {PaiPanService, ReleaseMode} from '../../charts/paipan/index.ts';
import {ask, Refused} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {DoneCard} from '../../ground/kit/DoneCard.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {askForNotices} from '../messages/index.ts';
import {ReleaseActivity} from './ReleaseActivity.tsx';
import {RUNNING} from './ReleaseStore.ts';

/** The question is on its way: what happens now, and until when. */
export function ReleaseResultPage() {
  // Whoever opens this page without `isRaised` gets the wording of a first publication.
  const {paiPanId, isRaised = false} = usePageData<'releaseResultPage'>();
  const id = Number(paiPanId);
  const load = async () => {
    // Neither request needs the other, so both go out at once; if one fails, the whole load fails.
    const [{paipan}, {panAptUsers: masters, reChangeModeData: offer}] = await Promise.all([
      PaiPanService.fetchOwnChart(id),
      ask('dovAroZevoint', 'getPanAptData', {paiPanId: id}),
    ]);
    // Throwing hands the case to `LoadedPage` instead of confirming an offer that doesn't run.
    // Past this line `offer` is surely there, on which the type of `Props` relies.
    if (!offer || paipan.offerState !== RUNNING) throw new Refused({succText: '这个占问没有进行中的悬赏'}, false);
    return {masters, offer};
  };
  return (
    <LoadedPage title="发布悬赏" load={load}>
      {published => <Published {...published} paiPanId={id} isRaised={isRaised} />}
    </LoadedPage>
  );
}

type Data = Reply<'dovAroZevoint', 'getPanAptData'>;
type Props = {
  paiPanId: number;
  isRaised: boolean;
  masters: Data['panAptUsers'];
  offer: NonNullable<Data['reChangeModeData']>;
};

function Published({paiPanId, isRaised, masters, offer}: Props) {
  // Asks once per mount. It stands here and not in the page above, so that nobody is asked before
  // a running offer has been found.
  useEffect(() => void askForNotices(), []);
  // Once a mode is chosen, the row names the appointed masters, such as `A、B`, or else the free
  // places: with 3 of them, `先到的 3 位大师`. Before that it leads to the choice, which replaces this
  // page, so going back from there doesn't return to a row that is out of date.
  return (
    <Page title={isRaised ? '追加成功' : '发布成功'} footer={<Button onPress={() => router.goBack()}>完成</Button>}>
      <DoneCard title={isRaised ? '悬赏已追加' : '占问已发布'}>
        大师一有回答，我们就通知您。回答也会出现在这一卦的下面。
      </DoneCard>
      <Rows>
        {offer.releaseMode === ReleaseMode.default ? (
          // An asker who has paid later comes here before they have chosen.
          <Row
            title="选择由谁解读"
            note="现在不选，稍后自动转为公开悬赏"
            onPress={() => router.replace('releaseModeChoicePage', {paiPanId})}
          />
        ) : (
          <Row
            title="由谁解读"
            value={
              masters.length
                ? masters.map(({appointUser}) => appointUser.name).join('、')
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
    </Page>
  );
}

const styles = StyleSheet.create({left: {fontSize: type.text, color: colours.faint}});
