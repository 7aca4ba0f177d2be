/*
 * Shows the user's coupons, with a switch between reward and shop coupons above three tabs for
 * unused, used and expired ones. Each tab has a list of its own that asks the service for one kind
 * and status, and reports what came as seen, so that it no longer counts as new. Taking a coupon
 * into use puts it into `couponHolder` and leads to the place where it can be spent.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {couponHolder, CouponType, type UserCoupon} from './coupons.ts';
import {CouponItem} from './CouponItem.tsx';
import {noteSeen} from './newCoupons.ts';

/**
 * These are values of the request's `tabStatus`, not of a coupon's `useStatus`: -1 has no
 * counterpart there, and the status 2 that `CouponItem` names has no tab here.
 */
const TabStatus = {EXPIRE_STATUS: -1, NOT_USED_STATUS: 0, USED_STATUS: 1} as const;
/**
 * Names and lists are both drawn from this array, so their order can't drift apart.
 */
const tabs = [
  {name: '未使用', status: TabStatus.NOT_USED_STATUS, empty: '还没有优惠券，参加活动可以获得'},
  {name: '已使用', status: TabStatus.USED_STATUS, empty: '没有用过的优惠券'},
  {name: '已过期', status: TabStatus.EXPIRE_STATUS, empty: '没有过期的优惠券'},
];
const {SHOP_COUPON: SHOP, REWARD_COUPON: REWARD} = CouponType;

/** The user's coupons, by what they are for and whether they still serve. */
export function CouponsPage() {
  // The default replaces only undefined, so the 0 that stands for shop coupons gets through.
  const {couponType = REWARD} = usePageData<'couponCardPag'>();
  const [kind, choose] = useState(couponType);
  // The key makes the pager anew for each kind. `CouponList` builds its `PagedList` once, with the
  // kind it first got, so without the key the tabs would go on showing the former kind.
  return (
    <Page title="我的优惠券" scrolls={false}>
      <View style={{alignItems: 'center', padding: 8}}>
        <Segments
          onGround
          names={['悬赏券', '商城券']}
          chosen={kind === REWARD ? 0 : 1}
          onChoose={at => choose(at ? SHOP : REWARD)}
        />
      </View>
      <Pager key={kind} tabs={tabs.map(({name}) => name)} bar={controls => <SimpleTabBar {...controls} />}>
        {tabs.map(({status, empty}) => (
          <CouponList key={status} couponType={kind} tabStatus={status} empty={empty} />
        ))}
      </Pager>
    </Page>
  );
}

function CouponList({couponType, tabStatus, empty}: {couponType: number; tabStatus: number; empty: string}) {
  const [list] = useState(
    () =>
      new PagedList<UserCoupon>(
        async () => {
          const {userCoupons} = await ask('userCoupon', 'listUserCoupon', {couponType, tabStatus});
          // Reached only when the request has succeeded, so after a failure new coupons stay new.
          noteSeen(userCoupons);
          return userCoupons;
        },
        // All of them come at once.
        {limit: 1000, id: ({id}) => id},
      ),
  );
  return (
    <PagedRows
      fresh
      list={list}
      row={row}
      empty={empty}
      wayOn={couponType === SHOP ? ['去逛逛', 'ShopHomePage'] : ['看看会员', 'vipPage']}
    />
  );
}

const row = (userCoupon: UserCoupon) => <CouponItem userCoupon={userCoupon} onUse={() => takeIntoUse(userCoupon)} />;

/** The next payment that it fits takes it. */
function takeIntoUse(userCoupon: UserCoupon) {
  // Held before the navigation starts, so that the page it leads to can already find it. It
  // replaces a coupon taken into use earlier, as the holder has room for one.
  couponHolder.use(userCoupon);
  const isForShop = userCoupon.coupon.type === SHOP;
  if (isForShop) void gotoNamed('ShopHomePage');
  else router.navigate('排盘');
  Toast.show(isForShop ? '下单时会自动使用这张优惠券' : '发布悬赏时会自动使用这张优惠券');
}
