import {useState} from 'react';
import {Card} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {coinFigure} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';

type Sold = Reply<'masterRecommendGoods', 'selectProfitRecord'>['buyRecords'][number];

const row = ({buyUser, product, saveTime, profit, isSettled}: Sold) => (
  <Row
    title={product.productName}
    note={`${buyUser}　${timestampFormatDateStr(saveTime)}`}
    value={<Price signed coins={profit} />}
    valueNote={isSettled ? '已到账' : '收货后到账'}
  />
);

/** What a master has earned by what they recommend. */
export function MasterProfitPage() {
  const [list] = useState(
    () =>
      new PagedList<Sold>(
        async ({start, limit}) => (await ask('masterRecommendGoods', 'selectProfitRecord', {start, limit})).buyRecords,
        {id: ({id}) => id},
      ),
  );
  return (
    <Page
      title="推荐收益"
      scrolls={false}
      right={<TitleButton onPress={() => void gotoCheck('bill')}>账单</TitleButton>}
    >
      <Loaded load={() => ask('masterRecommendGoods', 'selectReward')}>
        {({settled, toBeSettled}) => (
          <Card>
            <Tiles columns={2}>
              <Figure value={coinFigure(settled)} unit=" 易币" label="已到账" />
              <Figure value={coinFigure(toBeSettled)} unit=" 易币" label="待结算" />
            </Tiles>
          </Card>
        )}
      </Loaded>
      <PagedRows card list={list} row={row} empty="还没有人通过您的推荐购买" />
    </Page>
  );
}
