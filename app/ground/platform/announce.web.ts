let region: HTMLElement | undefined;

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
}
