/*
 * Shows orders under two tabs, both fed by lists that live in UserOrderStore, so a change made
 * elsewhere, such as a deletion, reaches them too.
 */
import Search from 'lucide-react-native/icons/search';
import {useEffect} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {type Order, UserOrderStore} from '../payments/index.ts';
import {UserOrderItem} from './UserOrderItem.tsx';

const toShop = ['去逛逛', 'ShopHomePage'] as const;
/**
 * Kept outside the page, so both lists get the same function at each redraw.
 */
const row = (order: Order) => <UserOrderItem userOrder={order} />;

/** What the user has ordered, paid or not. */
export function UserOrderPage() {
  const {unpaid, done} = UserOrderStore;
  // The unpaid tab is refreshed on opening, the paid one when its tab is chosen. On leaving, the
  // store fetches its order data again, since orders may have been paid or deleted here.
  useEffect(() => {
    void unpaid.refresh();
    return () => void UserOrderStore.requestUserOrderData();
  }, [unpaid]);
  const search = (
    <TitleButton icon={Search} onPress={() => void gotoCheck('searchOrderPage')}>
      搜索订单
    </TitleButton>
  );
  return (
    <Page title="我的订单" scrolls={false} right={search}>
      <Pager
        tabs={['待支付', '已支付']}
        bar={controls => <SimpleTabBar {...controls} />}
        onChangeTab={tab => void [unpaid, done][tab].refresh()}
      >
        <PagedRows list={unpaid} row={row} empty="没有待支付的订单" wayOn={toShop} />
        <PagedRows list={done} row={row} empty="还没有支付过的订单" wayOn={toShop} />
      </Pager>
    </Page>
  );
}
