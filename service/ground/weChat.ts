import {createHash} from 'node:crypto';

/**
 * Our official account, by its name at WeChat. There is none yet: with a name for it, the browser edition shows what people will
 * have of it, while a page of our own takes the place of their WeChat.
 */
export const officialAccount = () => process.env.WECHAT_ACCOUNT ?? '';

/** The WeChat with which somebody has signed on, told by the code that their phone was given. */
export const weChatIdOf = (code: string) =>
  /^[\w-]{20,100}$/.test(code) ? createHash('sha256').update(`WeChat ${code}`).digest('base64url') : undefined;
