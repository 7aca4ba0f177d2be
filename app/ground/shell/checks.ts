/** True when any of the values is missing, null or the empty text. */
export const isNull = (...values: unknown[]) =>
  values.some(value => value === undefined || value === null || value === '');

export const isExist = <T>(value: T): value is NonNullable<T> => value !== undefined && value !== null;

/** True for everything that has no length, numbers included. */
export const isEmpty = (value: unknown) => !(Number((value as {length?: number} | undefined | null)?.length) > 0);
export const isNotEmpty = (value: unknown) => !isEmpty(value);
export const isStrEmpty = (text?: string | null) => isEmpty(text);

/** The tag of a value's type, such as "[object String]". */
export const typeOf = (value: unknown) => Object.prototype.toString.call(value);

export function isJSONStr(text: string) {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

/** Digits from 1 on: counts typed in a field that must not begin with nothing. */
export const isNum = (text: string) => /^[1-9]*$/.test(text);
export const isTelphone = (text: string) => /^1[34578]\d{9}$/.test(text);
export const isEmail = (text: unknown) => /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(String(text));

/** A person's legal name; the middle dot joins the parts of a foreign one. */
export const isRealName = (name: string) => /^[\u4e00-\u9fa5A-Za-z\d.·]+$/.test(name);

/** What no account holder's name contains. */
export const containSpecial = /[`~!@#$%^&*()+=|{}[\]\\:;"'<>,/?_！￥…（）—【】；：“”‘’。，、？《》]/;

const VIDEO_ENDINGS = new Set(['mp4', 'm4v', 'mov', 'webm', 'avi', 'mkv', '3gp', 'flv', 'wmv', 'mpg', 'mpeg', 'm3u8']);
export const isVideo = (address: string) =>
  VIDEO_ENDINGS.has(address.slice(address.lastIndexOf('.') + 1).toLowerCase());
