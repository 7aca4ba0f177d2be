/*
 * Lists the user's membership purchases page by page, each with its kind, time, remark and price.
 * `PagedRows` draws what the `PagedList` has loaded with `row`, and offers the way to the
 * membership page when there is nothing to show.
 */
import {useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {nameOf, VIP_BUY_TYPE} from './buyMembership.ts';

type Purchase = Reply<'vipAction', 'getVipBuyLogData'>['vipBuyLogData'][number];

/**
 * Only `open` reads as 开通; buyType 1 and 2, the two renewals in the settings, both read as 续费. The
 * price goes to `Price` as it comes, whereas `VipPage` passes those from the settings through
 * `tenthsOf` first.
 */
const row = ({vipType, buyType, price, buyTime, remarks}: Purchase) => (
  <Row
    title={`${nameOf(vipType)} 会员${buyType === VIP_BUY_TYPE.open ? '开通' : '续费'}`}
    note={timestampFormatForSystem(buyTime.time)}
    valueNote={remarks || undefined}
    value={<Price coins={price} />}
  />
);

const reports = <TitleButton onPress={() => void gotoCheck('myReportPage')}>我的报告</TitleButton>;

/** When the user has opened or renewed a membership. */
export function VipBuyLogPage() {
  // The initializer runs once per mounted page, so drawing again keeps the rows that have been
  // loaded.
  const [list] = useState(
    () =>
      new PagedList<Purchase>(
        async ({start, limit}) => (await ask('vipAction', 'getVipBuyLogData', {start, limit})).vipBuyLogData,
        {id: ({id}) => id},
      ),
  );
  return (
    <Page title="购买记录" scrolls={false} right={reports}>
      <PagedRows card list={list} row={row} empty="暂无记录" wayOn={['看看会员', 'vipPage']} />
    </Page>
  );
}
