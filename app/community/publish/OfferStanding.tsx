import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {ReleaseMode} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';

type Offer = Reply<'dovAroZevoint', 'getPanAptData'>;
const RUNNING = 1;

/** Where the asker of a running question finds it again: what is left to choose, who is to answer, and how to raise the reward. */
export const OfferStanding = observer(function OfferStanding({page}: {page: ResultPageHandler}) {
  const {paipanId, isOwner, paipan} = page;
  const isRunning = isOwner && paipan.offerState === RUNNING;
  const [data, setData] = useState<Offer>();
  useEffect(() => {
    if (!isRunning) return;
    const load = () => void ask('dovAroZevoint', 'getPanAptData', {paiPanId: paipanId}).then(setData, () => {});
    load();
    const change = emitter.addListener(ListenerManager.NAME.xuanshang, load);
    return () => change.remove();
  }, [isRunning, paipanId]);

  const offer = data?.reChangeModeData;
  if (!isRunning || !offer) return null;
  const names = data.panAptUsers.map(({appointUser}) => appointUser.name);
  const choose = () => gotoCheck('releaseModeChoicePage', undefined, {paiPanId: paipanId});
  const raise = () =>
    gotoCheck('releasePage', undefined, {
      paipanId,
      paiPanTypeId: paipan.paiPanTypeId,
      callbackFunction() {},
      setReleaseButton() {},
      goodsData: {body: '追加悬赏', subject: '追加悬赏', goodsType: '0'},
      releaseType: 0,
    });
  return (
    <Rows>
      {offer.releaseMode === ReleaseMode.default && (
        <Row title="选择由谁解读" note="现在不选，稍后自动转为公开悬赏" onPress={choose} />
      )}
      {offer.releaseMode === ReleaseMode.personal && (
        <Row
          title={names.length ? '已指定大师' : '还没有指定大师'}
          note="没答的名额会转为公开悬赏"
          value={names.join('、') || '去选择'}
          onPress={choose}
        />
      )}
      <Row title="追加悬赏" note={`现在 ${paipan.offerAmount} 易币，请 ${offer.places} 位大师`} onPress={raise} />
    </Rows>
  );
});
