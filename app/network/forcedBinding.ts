import {Config} from '../shell/Config.ts';
import {slot} from '../shell/slot.ts';

/** The binding page is told the other form of what the service named. */
const otherForm: Record<string, string> = {
  PHONE: '0',
  EMAIL: '1',
  ACCOUNT: '2',
  ID: '3',
  0: 'PHONE',
  1: 'EMAIL',
  2: 'ACCOUNT',
  3: 'ID',
};

const page = slot({open: (_url: string, _options: {isFromStackPage: boolean}) => {}});

/** The web pages' feature opens addresses. */
export const provideBindingPage = page.fill;

/** Opens the page on which the user binds an account of this type. */
export function openBindingPage(type: string | number) {
  const accountType = Object.hasOwn(otherForm, type) ? otherForm[type] : otherForm.EMAIL;
  page.use.open(Config.bindingUserInfo.url.replace('%{accountType}', accountType), {isFromStackPage: true});
}
