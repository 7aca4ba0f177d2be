/** Missing in some browsers, and refused by most but for pages that fill the screen. */
type Turning = ScreenOrientation & {lock?(orientation: 'landscape' | 'portrait'): Promise<void>};

export const holdUpright = async () => {};

export async function fillScreen(isAcross: boolean) {
  try {
    await document.documentElement.requestFullscreen({navigationUI: 'hide'});
    await (screen.orientation as Turning).lock?.(isAcross ? 'landscape' : 'portrait');
  } catch {
    // The player fills the window then, and turns the picture by itself.
  }
}

export async function leaveScreen() {
  if (document.fullscreenElement) await document.exitFullscreen().catch(() => {});
}

/** Escape, or the browser's own gesture. */
export function onScreenLeft(handler: () => void) {
  const listen = () => {
    if (!document.fullscreenElement) handler();
  };
  document.addEventListener('fullscreenchange', listen);
  return () => document.removeEventListener('fullscreenchange', listen);
}
