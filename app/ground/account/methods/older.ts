/*
 * Wraps the QQ and WeChat calls so that their outcomes have one common shape, for success and for
 * failure alike. Here `login` without a prefix means WeChat.
 */
import * as qq from './qq.ts';
import * as weChat from './weChat.ts';

type Result = {msg?: string; message?: string; user?: unknown} | void;

/** The shape of outcomes that the account-binding page, the share menu and the pay pages know. */
export async function adaptOldResult(request: Promise<Result>) {
  // An empty outcome still gives code 200, with `message`, `user` and `data` undefined.
  try {
    const data = await request;
    return {code: 200, message: data?.msg ?? data?.message, user: data?.user, data};
  } catch (failure) {
    // The QQ and WeChat refusals reject with nothing, and destructuring undefined would throw,
    // hence the `{}`. A failure {code: 5, message: 'x'} is passed on as {code: 5, msg: undefined,
    // message: 'x'}.
    const {msg, message, ...fields} = (failure ?? {}) as {msg?: string; message?: string};
    return Promise.reject({...fields, msg, message: msg ?? message});
  }
}

export {isQQInstalled} from './qq.ts';
export const qqLogin = () => adaptOldResult(qq.login());
export const bindQQ = () => adaptOldResult(qq.bind());
export const unbindQQ = () => adaptOldResult(qq.unbind());

export {init, isWxInstalled} from './weChat.ts';
export const login = () => adaptOldResult(weChat.login());
export const bindWX = () => adaptOldResult(weChat.bind());
export const unbindWX = () => adaptOldResult(weChat.unbind());
