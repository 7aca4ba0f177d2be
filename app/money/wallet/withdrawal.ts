import type {Reply} from '../../ground/network/contract.ts';
import {vault} from '../../ground/platform/vault';
import {LoginContext} from '../../ground/account/index.ts';

export type PayInfo = Reply<'perCenter', 'saveAccount'>['payInfo'];

/** The account to which money is to be sent. */
export const emptyAccount = {
  bankName: '',
  bankAccountName: '',
  province: '',
  city: '',
  regBank: '',
  bankAccountId: '',
  phone: '',
};
export type Account = typeof emptyAccount;

/** The banks that take it, with the short names that card numbers are looked up by. */
export const allBank = [
  {value: 2, name: '中国工商银行', abbreviation: 'ICBC'},
  {value: 3, name: '中国农业银行', abbreviation: 'ABC'},
  {value: 4, name: '中国银行', abbreviation: 'BOC'},
  {value: 5, name: '中国建设银行', abbreviation: 'CCB'},
  {value: 6, name: '招商银行', abbreviation: 'CMB'},
  {value: 7, name: '交通银行', abbreviation: 'COMM'},
  {value: 8, name: '中信银行', abbreviation: 'CITIC'},
  {value: 9, name: '平安银行', abbreviation: 'SPABANK'},
  {value: 10, name: '民生银行', abbreviation: 'CMBC'},
  {value: 11, name: '光大银行', abbreviation: 'CEB'},
  {value: 12, name: '上海浦东发展银行', abbreviation: 'SPDB'},
  {value: 13, name: '兴业银行', abbreviation: 'CIB'},
  {value: 14, name: '汇丰银行', abbreviation: 'HSBC'},
  {value: 15, name: '华夏银行', abbreviation: 'HXBANK'},
  {value: 16, name: '中国邮政储蓄银行', abbreviation: 'PSBC'},
] as const;

const CARD = /^\d{12,24}$/;
/** No name and no branch is written with these. */
const ODD = /[\p{Extended_Pictographic}`~!@#$%^&*+=|{}';:",\\[\].<>/?！￥…—【】‘；：”“’。，、？]/u;

type Faults = Partial<Record<keyof Account, string>>;

/** Says what is wrong with each field; `bank` is the one that the card's number tells. */
export function faultsOf(account: Account, bank: string): Faults {
  const {bankName, bankAccountName, province, city, regBank, bankAccountId, phone} = account;
  const chosen = allBank.find(({name}) => name === bankName);
  const faults: Faults = {
    bankName: chosen ? undefined : '请选择提现银行',
    bankAccountName: bankAccountName.trim() && !ODD.test(bankAccountName) ? undefined : '请填写持卡人姓名',
    city: province && city ? undefined : '请选择开户地区',
    regBank: regBank.trim() && !ODD.test(regBank) ? undefined : '请填写开户支行',
    bankAccountId: !bankAccountId.trim()
      ? '请填写卡号'
      : // If nobody knows a card's bank, the holder and the operator must say whose it is.
        CARD.test(bankAccountId.replace(/\s/g, '')) && [chosen?.abbreviation, ''].includes(bank)
        ? undefined
        : '卡号有误，或不是所选银行的卡',
    phone: phone.trim() ? undefined : '请填写手机号',
  };
  return Object.fromEntries(Object.entries(faults).filter(([, words]) => words));
}

/** The form comes back filled the next time. Nobody else may read it, so it lies where logins do, and goes with its user. */
const NAME = 'applyMoney';
export const storedAccount = {
  async read(): Promise<Account> {
    const {userId, account} = JSON.parse((await vault.read(NAME)) ?? '{}');
    return userId === LoginContext.getLoginUid() ? account : emptyAccount;
  },
  keep: (account: Account) => vault.write(NAME, JSON.stringify({userId: LoginContext.getLoginUid(), account})),
  forget: () => vault.remove(NAME),
};
