import {Config} from '../shell/Config.ts';
import {slot} from '../shell/slot.ts';
import {twoWay} from '../shell/twoWay.ts';

/** What an account text is: people log in with any of the four. */
export const AccountType = twoWay({PHONE: 0, EMAIL: 1, ACCOUNT: 2, ID: 3});
export type AccountType = 0 | 1 | 2 | 3;

const page = slot({open: (_url: string, _options: {isFromStackPage: boolean}) => {}});

/** The web pages' feature opens addresses. */
export const provideBindingPage = page.fill;

/** Opens the page on which the user binds an account of this type. It is told the other form of what the service named. */
export function openBindingPage(type: string | number) {
  const accountType = String(Object.hasOwn(AccountType, type) ? AccountType[type as AccountType] : AccountType.EMAIL);
  page.use.open(Config.bindingUserInfo.url.replace('%{accountType}', accountType), {isFromStackPage: true});
}
