/*
 * Sells a month of membership for coins and tells whether one is still running. `buyMembership`
 * asks first if another type is in use, then waits for the payment, and loads `VipVm` anew only
 * when that ended as 'paid'.
 */
import {confirm} from '../../ground/kit/Confirm.tsx';
import {VIP_TYPE} from '../../ground/kit/person/Avatar.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {now} from '../../ground/shell/clock.ts';
import {timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';
import {VipVm} from '../../people/vip/index.ts';
import {COINS, payFor} from '../payments/index.ts';
import {Config} from './Config.ts';

export const VIP_BUY_TYPE = {open: 0, renew: 1} as const;

/** What one purchase brings. */
const MONTH = 30 * 86_400_000;

export const nameOf = (vipType: number) => (vipType === VIP_TYPE.svip ? 'SVIP' : 'VIP');

/**
 * An ended record counts like none at all, which is why `VipPage` then offers to open rather than
 * renew.
 */
export function isRunning(vipType: number) {
  const record = VipVm.getVip(vipType);
  return record !== undefined && record.endTime.time > now();
}

/** Memberships are paid with coins. */
export async function buyMembership(vipType: number, buyType: number, price: number) {
  if (!Config.vip.enable) return Toast.show('会员暂未开放');
  if (!(await knowsWhichWaits(vipType))) return;
  const orderName = `${nameOf(vipType)} 会员 1 个月`;
  const {end} = await payFor({
    busType: 'VipBus',
    payData: {vipType, buyType, orderName, orderPrice: price},
    appointPayMethodKeys: [COINS],
  });
  if (end !== 'paid') return;
  Toast.show('会员已开通');
  await VipVm.init();
}

/** Of two memberships SVIP runs first. */
async function knowsWhichWaits(vipType: number) {
  const other = VipVm.userVip;
  // There is nothing to explain if this type already runs, if no membership is in use, or if the
  // one in use is of the same type. Otherwise the answer to the question decides whether the
  // payment starts.
  if (isRunning(vipType) || !other || other.type === vipType) return true;
  const content =
    vipType === VIP_TYPE.vip
      ? `SVIP 正在使用，VIP 从 ${timestampFormatDateStr(other.endTime.time)} 之后开始计时`
      : `SVIP 马上生效，VIP 剩余的时间顺延到 ${timestampFormatDateStr(Date.now() + MONTH)} 之后`;
  return confirm({title: `开通 ${nameOf(vipType)}？`, content, action: '继续'});
}
