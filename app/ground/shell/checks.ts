/** True when any of the values is missing, null or the empty text. */
export const isNull = (...values: unknown[]) =>
  values.some(value => value === undefined || value === null || value === '');

export const isEmail = (text: unknown) => /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(String(text));

const VIDEO_ENDINGS = new Set(['mp4', 'm4v', 'mov', 'webm', 'avi', 'mkv', '3gp', 'flv', 'wmv', 'mpg', 'mpeg', 'm3u8']);
export const isVideo = (address: string) =>
  VIDEO_ENDINGS.has(address.slice(address.lastIndexOf('.') + 1).toLowerCase());
