import {HttpConnection} from '../../network/HttpConnection.ts';
import {postLogin} from '../LoginModel.ts';
import {AccountType} from '../LoginType.ts';

export type CodeLoginFields = {type?: string; password?: string; nickName?: string};

/** Registers with a password among the further fields. The forms show that they wait and why it failed, so the client doesn't. */
export function login(principal: string, accountType: AccountType, code: string, further: CodeLoginFields = {}) {
  const {type: _, ...fields} = further;
  const address = accountType === AccountType.PHONE ? {phoneNumber: principal} : {mail: principal};
  const client = HttpConnection.create().setRequireLogin(false).setShowState(false);
  return postLogin(client, 'codeLogin', {...address, code, ...fields});
}
