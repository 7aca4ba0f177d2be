import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useRef, useState} from 'react';
import {questionFoot} from './foot.tsx';
import {castChart, isOfBirth, type LyCast, PaiPanService, withNeed} from '../../charts/paipan/index.ts';
import {useOwnPage} from '../../ground/kit/useOwnPage.ts';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {FailedState} from '../../ground/kit/States.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {getNavigation} from '../../ground/shell/navigation.ts';
import {askForMissing} from '../../ground/account/index.ts';
import {router} from '../../ground/shell/router.ts';
import type {UnsavedChart} from '../../charts/result/index.ts';
import {
  ChartMenu,
  CheckPaiPanModal,
  type ResultPageData,
  ResultPageHandler,
  type ResultPageHost,
} from '../../charts/result/index.ts';
import {HelpInSight} from './Care.tsx';
import {cardOf, helpOf} from './cardOf.ts';
import {offerOf} from './Offer.ts';
import {ResultPage, type ResultPageRef} from './ResultPage.tsx';
import {ReturnTopHint} from './ReturnTopHint.ts';

/** The page of one chart, cast a moment ago or long since saved. */
export function PublicResultPage(that: ResultPageHost) {
  const data = getNavigation().getPageData<Partial<ResultPageData & UnsavedChart>>(that);
  if (data?.paipan && data.guaxiang) return <ChartPage data={data as ResultPageData} that={that} />;
  return (
    <Page title={t('bus.reply.resultPage.title')}>
      {data?.cast || data?.paipan ? (
        <ChartAgain {...data} that={that} />
      ) : (
        // A link may name this page without a chart.
        <FailedState text="没有找到这个排盘" action="返回" onPress={() => getNavigation().closePage(that)} />
      )}
    </Page>
  );
}

/** Gives the page its chart back after a reload, when its address has kept only which one it was. */
function ChartAgain({cast, paipan, that}: Partial<ResultPageData & UnsavedChart> & {that: ResultPageHost}) {
  const load = async () => {
    const pageData = cast ? await castAnew(cast) : await PaiPanService.fetchChart(paipan!.id, paipan!.shareKey);
    that.navigation.setParams({pageData});
  };
  return (
    <Loaded load={load} onLeave={() => router.goBack()}>
      {() => null}
    </Loaded>
  );
}

async function castAnew(cast: LyCast) {
  const outcome = await castChart(cast);
  if (outcome.end !== 'cast') throw new Error(`The cast has ${outcome.end}`);
  return withNeed(outcome.answer);
}

const ChartPage = observer(function ChartPage({data, that}: {data: ResultPageData; that: ResultPageHost}) {
  const [page] = useState(() => new ResultPageHandler(data, that));
  const [hint] = useState(() => new ReturnTopHint());
  const list = useRef<ResultPageRef>(null);
  useEffect(() => page.listen(), [page]);
  const {isRunning} = offerOf(page);
  // An asker who has just paid is choosing already, on a page above this one.
  const [wasRunning] = useState(isRunning);
  const {isOnTop} = useOwnPage();
  // After a reload it may lie below that choice.
  const isBack = useEffectEvent(() => wasRunning && isOnTop());
  useEffect(() => (isRunning ? offerOf(page).follow(() => isBack()) : undefined), [page, isRunning]);
  useEffect(askForMissing, []);
  const isHelped = helpOf(page) !== undefined;
  // Help stands at the top, and may be asked for from further down.
  useEffect(() => {
    if (isHelped) list.current?.toTop();
  }, [isHelped]);
  const toTop = () => {
    hint.use();
    list.current?.toTop();
  };
  const name = t(`bus.reply.resultPage.${page.isPaipanType ? 'question' : 'title'}`);
  return (
    <Page
      title={name}
      bar={{titleClickFunc: toTop, hint: hint.isShowTopText ? '点这里回到顶部' : undefined}}
      right={currentLogin.isLogged() && <ChartMenu page={page} />}
      scrolls={false}
      footer={questionFoot(page)}
    >
      <HelpInSight card={cardOf(page.paipan)} answer={page.answerCard} />
      <ResultPage page={page} ref={list} onScroll={hint.scrolled} />
      <CheckPaiPanModal
        {...page.checks}
        isOfBirth={isOfBirth(page.paipan.paiPanTypeId)}
        returnValue={page.getFullData}
      />
    </Page>
  );
});
