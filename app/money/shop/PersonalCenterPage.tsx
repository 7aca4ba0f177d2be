/*
 * Shows who is logged in, how many orders wait at each stage, and the ways to coupons, addresses
 * and customer service. The person comes from the login, the figures from a single request held
 * outside the component. That request is made when the page opens and again on each return to it,
 * since paying or commenting elsewhere changes the figures.
 */
import Headset from 'lucide-react-native/icons/headset';
import MapPin from 'lucide-react-native/icons/map-pin';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import TicketPercent from 'lucide-react-native/icons/ticket-percent';
import Truck from 'lucide-react-native/icons/truck';
import Wallet from 'lucide-react-native/icons/wallet';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Tiles} from '../../ground/kit/Tiles.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours} from '../../ground/skins/look.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {CouponType} from '../coupons/index.ts';
import {askShop} from './askShop.ts';
import {showCustomerService} from './customerService.tsx';
import {Kept} from '../../ground/shell/Kept.ts';

/**
 * Lives as long as the module, not the page, so a new visit can begin with figures from an earlier
 * one while fresh ones are on their way.
 */
const counts = new Kept(() => askShop('v2shopuser', 'userCenter'));

/** The user's corner of the shop: their orders, and what belongs to them. */
export const PersonalCenterPage = observer(function PersonalCenterPage() {
  // An account without a picture gives getAvatar an empty text instead of undefined.
  const {nickName, avatar = '', phoneNum} = LoginContext.getLoginUser();
  // void keeps the promise from being returned, which React would otherwise take for a cleanup
  // function.
  useEffect(() => void counts.load(), []);
  useReturn(() => void counts.load());
  // Until the first answer, value is undefined and each figure counts as 0. For coupons, 0 leaves
  // the value out altogether, so the row never says 0 张.
  const {notPayCount = 0, waitDeliverCount = 0, commentEnableCount = 0, couponCount = 0} = counts.value ?? {};
  // Calling orders(2) while rendering only makes the handler; the press then opens the list at tab
  // 2. The numbers have to agree with the order of the tabs there: 0 for all orders, 1 for unpaid,
  // 2 for those on their way, 3 for those to comment on.
  const orders = (tab: number) => () => void gotoCheck('AllOrderPage', undefined, {tab});
  // Gives the icons of the lower rows one size and colour.
  const sign = (icon: typeof MapPin) => <Sign icon={icon} size={22} color={colours.soft} />;
  return (
    <Page title="个人中心">
      <Rows>
        <PersonRow name={nickName} picture={getAvatar(avatar)} note={phoneNum || undefined} />
      </Rows>
      <Card title="我的订单">
        <Tiles>
          <Tile icon={Wallet} label="待付款" count={notPayCount} onPress={orders(1)} />
          <Tile icon={Truck} label="待收货" count={waitDeliverCount} onPress={orders(2)} />
          <Tile icon={MessageSquareText} label="待评价" count={commentEnableCount} onPress={orders(3)} />
          <Tile icon={ReceiptText} label="全部订单" onPress={orders(0)} />
        </Tiles>
      </Card>
      <Rows>
        <Row
          icon={sign(TicketPercent)}
          title="优惠券"
          value={couponCount ? `${couponCount} 张` : undefined}
          onPress={() => void gotoCheck('couponCardPag', undefined, {couponType: CouponType.SHOP_COUPON})}
        />
        <Row icon={sign(MapPin)} title="收货地址" onPress={() => void gotoCheck('AddressPage')} />
        <Row icon={sign(Headset)} title="联系客服" onPress={showCustomerService} />
      </Rows>
    </Page>
  );
});
