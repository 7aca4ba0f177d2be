export type Notice = {title: string; message: string; userInfo: object};

const handlers = new Set<(userInfo: any) => void>();

/** Browsers ask their user only after a press, which nobody has made here: it shows what is allowed already. */
export async function showNotice({title, message, userInfo}: Notice) {
  if (globalThis.Notification?.permission !== 'granted') return;
  const notice = new Notification(title, {body: message});
  notice.onclick = () => {
    window.focus();
    for (const handler of handlers) handler(userInfo);
  };
}

/** Installed pages have an icon with a number. */
export const setBadge = (count: number) => void navigator.setAppBadge?.(count).catch(() => {});

export function onNoticePress(handler: (userInfo: any) => void) {
  handlers.add(handler);
  return {remove: () => void handlers.delete(handler)};
}

/** A browser's notices go with their page. */
export const launchNotice = (): any => undefined;

/** Nothing that an app could lead to. */
export const mayShowNotices = async (_name: string) => true;
