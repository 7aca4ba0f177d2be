import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {type PaiPanPage, PaiPanService} from '../../charts/paipan/index.ts';
import {ChartCards, ResultPageHandler, type ResultPageHost} from '../../charts/result/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {type Order, putQuestion} from './putQuestion.ts';

const TITLE = 'bus.panApt.oneToOne.newPaiPanResult';

/** The chart that has been cast for a paid reading, before it is given to the master. */
export function OneToOneQiGuaResultPage(that: ResultPageHost) {
  const {orderId, paiPanId} = usePageData<'oneToOneQiGuaResultPage'>();
  const load = async () => {
    const [order, chart] = await Promise.all([
      ask('dovAroZevoint', 'getOneToOneOrder', {orderId: Number(orderId)}),
      PaiPanService.getPaiPanData(Number(paiPanId)),
    ]);
    if (!chart) throw new Error('The chart did not come');
    return {order, chart};
  };
  return (
    <Loaded load={load} waiting={<Page title={t(TITLE)} />}>
      {loaded => <Result {...loaded} that={that} />}
    </Loaded>
  );
}

type Props = {order: Order; chart: PaiPanPage; that: ResultPageHost};

const Result = observer(function Result({order, chart, that}: Props) {
  const [page] = useState(() => new ResultPageHandler(chart, that));
  useEffect(() => page.listen(), [page]);
  return (
    <Page
      title={t(TITLE)}
      name="一对一指定大师手动排盘结果页"
      footer={
        <Button onPress={() => putQuestion(order, page.paipan)}>
          {t('bus.panApt.oneToOne.nextStep', {name: order.master.name})}
        </Button>
      }
    >
      <ChartCards page={page} />
    </Page>
  );
});
