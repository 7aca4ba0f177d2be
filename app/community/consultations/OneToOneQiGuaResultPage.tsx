/*
 * Shows a freshly cast chart together with the order it is meant for, and hands both to
 * putQuestion when the user goes on. The order and the chart are loaded side by side, and nothing
 * is shown until both have come.
 */
import {useEffect, useState} from 'react';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {ChartCards, ResultPageHandler, type ResultPageHost} from '../../charts/result/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {router} from '../../ground/shell/router.ts';
import {type Order, putQuestion} from './putQuestion.ts';

/** The chart that has been cast for a paid reading, before it is given to the master. */
export function OneToOneQiGuaResultPage(that: ResultPageHost) {
  // The ids are turned into numbers before they are sent, since route data may hold them as
  // strings.
  const {orderId, paiPanId} = usePageData<'oneToOneQiGuaResultPage'>();
  // Order and handler are kept in one state, so the button can never appear with one but not the
  // other.
  const [loaded, setLoaded] = useState<{order: Order; page: ResultPageHandler}>();
  const load = async () => {
    const [order, chart] = await Promise.all([
      ask('dovAroZevoint', 'getOneToOneOrder', {orderId: Number(orderId)}),
      PaiPanService.fetchOwnChart(Number(paiPanId)),
    ]);
    setLoaded({order, page: new ResultPageHandler(chart, that)});
  };
  // What `listen` returns becomes the cleanup of the effect. When a new load replaces the handler,
  // the old one stops before the new one starts, and leaving the page stops the last.
  useEffect(() => loaded?.page.listen(), [loaded]);
  return (
    <Page
      title={t('bus.panApt.oneToOne.newPaiPanResult')}
      name="一对一指定大师手动排盘结果页"
      footer={
        loaded && (
          <Button onPress={() => putQuestion(loaded.order, loaded.page.paipan)}>
            {t('bus.panApt.oneToOne.nextStep', {name: loaded.order.master.name})}
          </Button>
        )
      }
    >
      <Loaded load={load} onLeave={() => router.goBack()}>
        {() => loaded && <ChartCards page={loaded.page} />}
      </Loaded>
    </Page>
  );
}
