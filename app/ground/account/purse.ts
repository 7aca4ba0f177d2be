import {ask} from '../network/ask.ts';
import {emitter, ListenerManager} from '../shell/ListenerManager.ts';
import {LoginContext} from './LoginContext.ts';
import {touristStore} from './TouristStore.ts';

const {socketNews, pushOpened} = ListenerManager.NAME;

type News = {pageName?: string; point4: number; withdrawable: number; awaited: number};

const keep = ({point4, withdrawable, awaited}: News) =>
  LoginContext.updateLoginInfo({userInfo: {point4, withdrawable, awaited}});

/** The user's coins, in tenths. The service tells each change at once: no page has to ask after it has moved coins. */
export const purse = {
  /** Coins that were bought without an account lie on their phone until there is one. */
  get coins() {
    return touristStore.isOpen ? touristStore.getUserBalance() : (LoginContext.getLoginUser().point4 ?? 0);
  },

  /** The part that can be paid out. */
  get withdrawable() {
    return LoginContext.getLoginUser().withdrawable ?? 0;
  },

  /** Shares of sales whose buyers can still have their money back. */
  get awaited() {
    return LoginContext.getLoginUser().awaited ?? 0;
  },

  /** Reads the balance again, for actions that must not rest on an earlier one, such as after a refusal. */
  async look() {
    const userId = LoginContext.getLoginUid();
    const news = await ask('bill', 'getPurse').catch(() => undefined);
    if (news && LoginContext.isLoginUser(userId)) keep(news);
  },
};

/** Runs once, when the app starts. */
export function followPurse() {
  emitter.addListener(socketNews, item => void (item.pageName === 'purse' && keep(item as News)));
  emitter.addListener(pushOpened, () => void purse.look());
}
