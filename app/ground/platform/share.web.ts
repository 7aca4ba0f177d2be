/** Browsers of phones open the phone's own list of targets; most others have none, and some take links alone. */
export const canShare = (what: 'link' | 'picture') =>
  typeof navigator.share === 'function' &&
  (what === 'link' || Boolean(navigator.canShare?.({files: [new File([], 'a.png', {type: 'image/png'})]})));

const given = (sharing: Promise<void>) =>
  sharing.then(
    () => true,
    (error: Error) => {
      if (error.name === 'AbortError') return false;
      throw error;
    },
  );

export const shareLink = ({title, text, url}: {title: string; text: string; url: string}) =>
  given(navigator.share({title, text, url}));

export async function sharePicture(picture: string) {
  const content = await (await fetch(picture)).blob();
  const files = [new File([content], `${Date.now()}.png`, {type: content.type})];
  return given(navigator.share({files}));
}
