import {ask, Refused} from '../network/ask.ts';
import type {Params} from '../network/contract.ts';
import {asHuman} from './asHuman.ts';
import {AccountType, loginModule} from './LoginType.ts';

/** Every login and binding says where pushed items would go. They come over our own socket, so both fields are empty. */
export const noPush = {token: '', tokenBrand: ''};

/** Silence, an unreadable reply and a service in trouble say nothing about a login. */
export const wasAnswered = (failure: unknown) =>
  failure instanceof Refused && !failure.isUnanswered && !(failure.code! >= 500 && failure.code! < 600);

/** What "bindPhone" takes: the `data` of the refused login, with the new account's address, code and password. */
export type ThirdRegistration = Params<typeof loginModule, 'bindPhone'>;

export type Newcomer = {password: string; isNewHolder?: boolean};

/** The ways in that need no other app. Their forms show that they wait, and why they have failed. */
export const logins = {
  /** The service knows the user by the identity that goes with each request. */
  kept: () => ask(loginModule, 'autoLogin', noPush as {}),

  byPassword(principal: string, password: string, accountType: AccountType) {
    const field =
      accountType === AccountType.PHONE ? 'phoneNumber' : accountType === AccountType.EMAIL ? 'email' : 'account';
    return asHuman(place => ask(loginModule, 'passwordLogin', {[field]: principal, password, ...noPush, ...place}));
  },

  /** With a password it makes the account. */
  byCode(principal: string, code: string, accountType: AccountType, newcomer?: Newcomer) {
    const address = accountType === AccountType.PHONE ? {phoneNumber: principal} : {mail: principal};
    return ask(loginModule, 'codeLogin', {...address, code, ...newcomer, ...noPush}, {pressed: true});
  },

  /** Makes an account for somebody who came from another app. */
  register: (registration: ThirdRegistration) =>
    ask(loginModule, 'bindPhone', {...registration, ...noPush}, {busy: true, tells: false}),
};
