import {userZyDataStore} from '../../ground/account/index.ts';
import {isFpApp} from '../../ground/shell/device.ts';
import {RemoteCourseConfig} from '../courses/index.ts';

/** Until the service has said which. */
const [LEAST, MOST] = [20, 100];
/** Every user who may answer has this level in the edition for four pillars. */
const ADMITTED = 3;

/** What the user may ask for a film, in yuan. The service checks it again. */
export const PrivatePriceVm = {
  fetchPrices: () => RemoteCourseConfig.init(),

  getMoneys(): readonly number[] {
    const {levelMoneyArray, contributionMoney} = RemoteCourseConfig.get();
    const own = userZyDataStore.getMasterLevel()?.level ?? 1;
    const level = isFpApp() && userZyDataStore.isPassExam() ? ADMITTED : Math.max(1, own);
    return levelMoneyArray[level - 1]?.moneys ?? contributionMoney;
  },

  getMinPrices: () => PrivatePriceVm.getMoneys()[1] ?? LEAST,
  getMaxPrices: () => (PrivatePriceVm.getMoneys().length > 1 ? PrivatePriceVm.getMoneys().at(-1)! : MOST),
};
