/*
 * Shows the user's shop orders in a pager, one paged list per entry of tabs. The index in tabs is
 * both the pager's page and the queryType sent to the service, so the two can't be reordered
 * apart. Each list loads itself and refreshes on its own when a row moves or when news arrives
 * through the emitter. A payment in one of the later tabs also turns the pager to the parcels on
 * their way.
 */
import Headset from 'lucide-react-native/icons/headset';
import {useEffect, useRef, useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager, type PagerRef} from '../../ground/kit/Pager.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {TabBar} from '../../ground/kit/TabBar.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {askShop} from './askShop.ts';
import {showCustomerService} from './customerService.tsx';
import {OrderView} from './OrderView.tsx';
import type {Order} from './records.ts';

/** The order by which the service knows them. */
const tabs = [
  {name: '全部', empty: '您还没有买过东西'},
  {name: '待付款', empty: '没有等待付款的订单'},
  {name: '待收货', empty: '没有在路上的包裹'},
  {name: '待评价', empty: '没有等待评价的商品'},
  {name: '已评价', empty: '您还没有评价过商品'},
];

/**
 * Index of 待收货 in tabs, so it has to change along with their order.
 */
const ON_THE_WAY = 2;

/** What the user has ordered in the shop, by how far it is. */
export function AllOrderPage() {
  const {tab = 0} = usePageData<'AllOrderPage'>();
  // Lets a row in one list turn the page. The first tab, with queryType 0, gets no onPaid, because
  // a paid order stays in the list of all orders.
  const pager = useRef<PagerRef>(null);
  return (
    <Page
      title="商城订单"
      scrolls={false}
      right={
        <TitleButton icon={Headset} onPress={showCustomerService}>
          联系客服
        </TitleButton>
      }
    >
      <Pager ref={pager} tabs={tabs.map(({name}) => name)} initialPage={tab} bar={controls => <TabBar {...controls} />}>
        {tabs.map(({name, empty}, queryType) => (
          <Orders
            key={name}
            queryType={queryType}
            empty={empty}
            onPaid={queryType ? () => pager.current?.goToPage(ON_THE_WAY) : undefined}
          />
        ))}
      </Pager>
    </Page>
  );
}

type Props = {
  queryType: number;
  empty: string;
  /** For lists that an order leaves once it is paid. */
  onPaid?(): void;
};

function Orders({queryType, empty, onPaid}: Props) {
  // Kept in state so that renders share one list; queryType is taken from the first render.
  const [list] = useState(
    () =>
      new PagedList<Order>(({page: pageNum, limit}) => askShop('v2orders', 'list', {queryType, pageNum, limit}), {
        id: ({ordersId}) => ordersId,
      }),
  );
  // Made once as well, so the rows get the same function at each render.
  const [row] = useState(() => (order: Order) => (
    <OrderView order={order} onMoved={() => void list.refresh()} onPaid={onPaid} />
  ));
  // Its buyer is told when a parcel has left.
  useEffect(() => {
    // A list still at page 0 is left alone; it has nothing to renew.
    const look = () => void (list.page > 0 && list.refresh());
    const sent = emitter.addListener(
      ListenerManager.NAME.socketNews,
      ({target}) => void (target?.includes('AllOrderPage') && look()),
    );
    // Unlike the socket news, this event is taken without looking at a target.
    const paid = emitter.addListener('paidLater', look);
    return () => {
      sent.remove();
      paid.remove();
    };
  }, [list]);
  const wayOn = <EmptyState text={empty} action="去逛逛" onPress={() => void gotoCheck('ShopHomePage')} />;
  return <PagedRows fresh list={list} row={row} empty={wayOn} />;
}
