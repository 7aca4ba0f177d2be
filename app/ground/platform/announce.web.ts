/** Whoever reads on by themselves shouldn't find the last words at the end of every page. */
const GONE_AFTER = 5000;

let region: HTMLElement | undefined;
let gone: ReturnType<typeof setTimeout>;

/** Browsers read out what changes in such an element, if it has been there before. */
export function announce(text: string) {
  if (!region?.isConnected) {
    region = document.createElement('div');
    region.setAttribute('role', 'status');
    region.style.cssText = 'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
    document.body.append(region);
  }
  const place = region;
  place.textContent = '';
  // The same words again are a change, too.
  setTimeout(() => (place.textContent = text), 100);
  clearTimeout(gone);
  gone = setTimeout(() => (place.textContent = ''), GONE_AFTER);
}
