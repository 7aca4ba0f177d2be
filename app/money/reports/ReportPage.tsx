/*
 * Shows a report by its status: for sale with its contents and price, being written, or complete.
 * `LoadedPage` fetches it first, then `Opened` keeps its own copy and replaces it with each later
 * look. Paying leads to such a look, and while the report is being written a timer repeats it
 * until the status changes.
 */
import {useEffect, useEffectEvent, useState} from 'react';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {coinsOf, coinText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {LoadingState} from '../../ground/kit/States.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {COINS, payFor} from '../payments/index.ts';
import {Contents} from './Contents.tsx';
import {Findings} from './Findings.tsx';
import {Masters, Question} from './Question.tsx';
import {reportStatus} from './reportStatus.ts';
import {unreadReports} from './unreadReports.ts';
import type {Report} from './Report.ts';

const TITLE = '专属报告';
const {done, wait, buy} = reportStatus;

const load = (paipanId: number) => ask('ExclusiveReportAction', 'queryReport', {paipanId});

/**
 * The order matters: the count is fetched only after the service knows of the reading.
 */
async function read(paiPanId: number) {
  await ask('exclusiveReport', 'updateRead', {paiPanId});
  await unreadReports.load();
}

/** The report on a question: what it would tell and costs, that it is being written, or all of it. */
export function ReportPage() {
  const {paipanId = 0} = usePageData<'exclusiveReportClassify'>();
  return (
    <LoadedPage title={TITLE} load={() => load(paipanId)}>
      {report => <Opened first={report} paipanId={paipanId} />}
    </LoadedPage>
  );
}

/** It takes the service a moment to write one. */
const LOOK = 1500;

function Opened({first, paipanId}: {first: Report; paipanId: number}) {
  // `first` is only the starting value; from here on `look` brings the news.
  const [report, setReport] = useState(first);
  const {status, price, master} = report;
  // A failed look keeps the report on screen, and while waiting the next tick tries again.
  const look = () => load(paipanId).then(setReport, () => {});
  const lookAgain = useEffectEvent(() => void look());
  useEffect(() => {
    // Runs again when the status changes, so a report that gets finished in view stops the timer
    // and is then marked as read.
    if (status !== wait) return void read(paipanId).catch(() => {});
    const timer = setInterval(lookAgain, LOOK);
    return () => clearInterval(timer);
  }, [status, paipanId]);

  async function pay() {
    const {end} = await payFor({
      busType: 'ReportBus',
      payData: {paipanId, orderName: TITLE, orderPrice: coinsOf(price)},
      appointPayMethodKeys: [COINS],
    });
    // A payment that was cancelled, failed or is still open leaves the page as it is.
    if (end !== 'paid') return;
    // Looks first, so this page is up to date before the lists hear of it. `look` swallows its
    // failures, so they are told either way.
    await look();
    ListenerManager.sendListener(ListenerManager.NAME.buyExclusiveReport);
  }

  const chart = <TitleButton onPress={() => void PaiPanService.goPaiPanPage(paipanId)}>看占问</TitleButton>;
  return (
    <Page
      title={TITLE}
      right={chart}
      footer={status === buy && <Button onPress={pay}>{`购买报告 · ${coinText(price)}`}</Button>}
    >
      <Question report={report} />
      {report.status === done && <Findings report={report} />}
      {status === wait && <LoadingState text="已付款，报告正在撰写" />}
      {status === buy && <Contents report={report} />}
      <Masters masters={master} />
    </Page>
  );
}
