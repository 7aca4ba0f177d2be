/*
 * Shows what was earned by recommending goods: two totals on top, and below them the sales behind
 * each total under a tab of its own. The totals come from one request, while each tab pages
 * through its records by itself. The status number that a tab passes down selects its records, and
 * the status in each record picks the words shown beside its profit.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Image, StyleSheet} from 'react-native';
import {Card} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {coinFigure} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';

/**
 * Taken from the reply's own type, so a change in the contract shows up here when types are
 * checked.
 */
type Sold = Reply<'masterRecommendGoods', 'selectProfitRecord'>['buyRecords'][number];

/**
 * These numbers go to the service as the filter of a tab, and they match the positions in states
 * below: 1 gives 待收货 and 2 gives 已到账.
 */
const ProfitStatus = {TO_BE_SETTLED: 1, SETTLED: 2} as const;

/** What a master has earned by what they recommend. */
export const MasterProfitPage = () => (
  <Page title="推荐收益" scrolls={false} right={<TitleButton onPress={() => void gotoCheck('bill')}>账单</TitleButton>}>
    <Loaded load={() => ask('masterRecommendGoods', 'selectReward')}>
      {({settled, toBeSettled}) => (
        <Card style={{marginBottom: space.margin}}>
          <Tiles columns={2}>
            <Figure value={coinFigure(settled)} unit=" 易币" label="已到账" />
            <Figure value={coinFigure(toBeSettled)} unit=" 易币" label="待到账" />
          </Tiles>
        </Card>
      )}
    </Loaded>
    <Pager tabs={['已到账', '待到账']} bar={controls => <SimpleTabBar {...controls} />}>
      <Sales profitStatus={ProfitStatus.SETTLED} none="还没有到账的收益" />
      <Sales profitStatus={ProfitStatus.TO_BE_SETTLED} none="没有等待收货的订单" />
    </Pager>
  </Page>
);

/**
 * The status is read when the list is made. Another status on a mounted Sales would not change its
 * records, which is why each tab has its own Sales with a fixed one.
 */
const Sales = observer(function Sales({profitStatus, none}: {profitStatus: number; none: string}) {
  // Made once per mounted tab, so the pages fetched so far survive a new render. The id tells the
  // list which record is which.
  const [list] = useState(
    () =>
      new PagedList<Sold>(
        async ({start, limit}) =>
          (await ask('masterRecommendGoods', 'selectProfitRecord', {profitStatus, start, limit})).buyRecords,
        {id: ({id}) => id},
      ),
  );
  return <PagedRows card list={list} row={row} empty={none} wayOn={['怎么推荐', 'recommendExplainPage']} />;
});

/**
 * No tab asks for this status, but a record that carries it has its profit drawn quietly.
 */
const CANCELLED = 3;
/**
 * Indexed by profitStatus, which starts at 1, so the empty text merely fills position 0.
 */
const states = ['', '待收货', '已到账', '已取消'];

/**
 * With a goodsInfo, that is the title and the product's name moves to the first line of the note.
 * Without one, the product's name is the title, and filter drops the empty entry so that the note
 * has no blank first line.
 */
const row = ({buyUser, masterRecommendGoods, product, profitStatus, saveTime, profit}: Sold) => (
  <Row
    icon={<Image aria-hidden source={{uri: shopAddress(product.productLogo)}} style={styles.picture} />}
    title={masterRecommendGoods.goodsInfo || product.productName}
    note={[masterRecommendGoods.goodsInfo && product.productName, `${buyUser.nickName} · ${timestampFormat(saveTime)}`]
      .filter(Boolean)
      .join('\n')}
    value={<Price signed quiet={profitStatus === CANCELLED} coins={profit} />}
    valueNote={states[profitStatus]}
  />
);

const styles = StyleSheet.create({
  picture: {width: 44, height: 44, borderRadius: 8, backgroundColor: colours.ground},
});
