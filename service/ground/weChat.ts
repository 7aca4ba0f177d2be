import {createHash} from 'node:crypto';

/**
 * Our official account, by its name at WeChat. There is none yet: with a name for it, the browser edition shows what people will
 * have of it, while a page of our own takes the place of their WeChat.
 */
export const officialAccount = () => process.env.WECHAT_ACCOUNT ?? '';

/** Whose WeChat somebody has signed on with, by what that gave their phone. */
export const weChatIdOf = (code: string) =>
  /^[\w-]{20,100}$/.test(code) ? createHash('sha256').update(`WeChat ${code}`).digest('base64url') : undefined;
