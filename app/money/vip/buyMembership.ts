import {VIP_TYPE} from '../../ground/kit/person/Avatar.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {VipVm} from '../../people/vip/index.ts';
import {COINS, payFor} from '../payments/index.ts';
import {Config} from './Config.ts';

export const VIP_BUY_TYPE = {open: 0, renew: 1} as const;

/** Memberships are paid with coins. */
export async function buyMembership(vipType: number, buyType: number, price: number) {
  if (!Config.vip.enable) return Toast.show('会员暂未开放');
  const orderName = `${vipType === VIP_TYPE.svip ? 'SVIP' : 'VIP'} 会员 1 个月`;
  const {end} = await payFor({
    busType: 'VipBus',
    payData: {vipType, buyType, orderName, orderPrice: price},
    appointPayMethodKeys: [COINS],
  });
  if (end !== 'paid') return;
  Toast.show('会员已开通');
  await VipVm.init();
}
