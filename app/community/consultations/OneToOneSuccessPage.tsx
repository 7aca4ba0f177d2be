/*
 * Follows a paid order from choosing a chart to the master's answer. The loaded order alone
 * decides what is shown: with a chart it is Asked, without one it is Lapsed if the time has run
 * out, and otherwise ToAsk. Two events keep it fresh, one by mounting the loader anew and one by
 * loading quietly in place.
 */
import Compass from 'lucide-react-native/icons/compass';
import Files from 'lucide-react-native/icons/files';
import {useCallback, useEffect, useState} from 'react';
import {ChartRow, PaiPanService} from '../../charts/paipan/index.ts';
import {pickCharts} from '../../charts/mine/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {DoneCard} from '../../ground/kit/DoneCard.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {type Order, putQuestion} from './putQuestion.ts';

/** A reading that has been paid: first it needs a question, then its answer. */
export function OneToOneSuccessPage() {
  const orderId = Number(usePageData<'oneToOneSuccessPage'>().orderId);
  const [order, setOrder] = useState<Order>();
  // Serves as the key of Loaded. Raising it makes React mount Loaded afresh, so the page starts
  // over with its loading.
  const [changes, setChanges] = useState(0);
  // Stays the same function while the order id does. Otherwise the effect below would drop and
  // renew its listeners on every render.
  const load = useCallback(() => ask('dovAroZevoint', 'getOneToOneOrder', {orderId}).then(setOrder), [orderId]);
  useEffect(() => {
    // This list of listeners hides the counter of the same name inside the effect, which is why
    // the counter is raised through a function of its old value.
    const changes = [
      emitter.addListener(ListenerManager.NAME.oneToOnePaySuccess, () => setChanges(times => times + 1)),
      // Perhaps the reading, or that there will be none.
      emitter.addListener('newsArrived', () => void load().catch(() => {})),
    ];
    return () => changes.forEach(change => change.remove());
  }, [load]);
  // While a chart is still to be chosen there is no button to finish, only the two ways to go on.
  const isDone = order?.chart || order?.isLapsed;
  return (
    <Page title="一对一解读" footer={isDone && <Button onPress={() => router.goBack()}>完成</Button>}>
      <Loaded key={changes} load={load} onLeave={() => router.goBack()}>
        {() =>
          order &&
          (order.chart ? (
            <Asked {...order} chart={order.chart} />
          ) : order.isLapsed ? (
            <Lapsed />
          ) : (
            <ToAsk order={order} />
          ))
        }
      </Loaded>
    </Page>
  );
}

/**
 * Offers two ways to a question: cast a new chart, which takes the order id along, or pick one
 * already there.
 */
function ToAsk({order}: {order: Order}) {
  const {orderId, master} = order;
  const pick = async () => {
    // If nothing is picked, `chart` is undefined and neither branch below runs, so the user simply
    // stays here.
    const [chart] = await pickCharts({action: `请 ${master.name} 解读`, own: true});
    const page = chart && (await PaiPanService.getPaiPanData(chart.id, true));
    // The message appears only if a chart was picked but its data did not come.
    if (page) await putQuestion(order, page.paipan);
    else if (chart) Toast.show('没有打开，请检查网络');
  };
  return (
    <>
      <DoneCard title="支付成功">{`接下来选一卦，交给 ${master.name} 解读。七天内没有选，全额退回易币。`}</DoneCard>
      <Rows>
        <Row
          icon={<Disc icon={Compass} kind="accent" />}
          title="为这件事起一卦"
          note="还没有起过卦"
          onPress={() => void gotoCheck('oneToOneQiGuaPage', undefined, {orderId})}
        />
        <Row
          icon={<Disc icon={Files} kind="accent" />}
          title="从我的排盘里选"
          note="已经起过卦，没有悬赏过"
          onPress={() => void pick()}
        />
      </Rows>
    </>
  );
}

/** How far the question is that has been put. */
function Asked({master: {name}, isReplied, isOver, isRemoved, chart}: Order & {chart: NonNullable<Order['chart']>}) {
  // An answer outweighs the end of the time: an order both replied and over counts as answered. So
  // exactly one of three cases holds, which are missed, answered or waiting. In the missed case
  // the chart can be offered to other masters, unless it has been removed.
  const isMissed = !isReplied && isOver;
  return (
    <>
      {isMissed && (
        <Rows>
          <Row title={`${name} 没有解读`} note="付过的易币已经全额退回" />
          {!isRemoved && (
            <Row title="请别的大师解读这一卦" onPress={() => PaiPanService.republishPaiPan(chart.id).catch(() => {})} />
          )}
        </Rows>
      )}
      {isReplied && <DoneCard title={`${name} 已解读`}>解读就在这一卦的下面，有不明白的可以追问。</DoneCard>}
      {!isMissed && !isReplied && (
        <DoneCard title={`已交给 ${name}`}>TA 会在三天内解读，一有回答我们就通知您。没有解读，全额退回易币。</DoneCard>
      )}
      <Rows>
        <ChartRow chart={chart} />
      </Rows>
    </>
  );
}

/**
 * Reached only without a chart, since the page looks for a chart before it looks at `isLapsed`.
 */
const Lapsed = () => <EmptyState text="没有及时选择要问的卦，易币已退回" />;
