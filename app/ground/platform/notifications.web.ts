type Notice = {title: string; message: string; userInfo: object};

const handlers = new Set<(userInfo: any) => void>();

/** Shows what is allowed already: browsers ask their user only after a press, which nobody has made here. */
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

/** Asks the user after a press. No app can lead them to a browser's settings, so that there is nothing to tell those who refuse. */
export async function mayShowNotices(_name: string) {
  const isOpen = globalThis.Notification?.permission === 'default' && navigator.userActivation?.isActive;
  if (isOpen && canBeMade()) await Notification.requestPermission();
  return true;
}

/** Browsers of phones show notices of a worker alone, and refuse to make any other, whatever their user says. */
function canBeMade() {
  try {
    new Notification('').close();
    return true;
  } catch {
    return false;
  }
}
