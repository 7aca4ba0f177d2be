/** A download for each picture would only be in the way. */
export const keepInAlbum = async (_path: string) => {};

/** A browser has no album: the picture goes to the user's downloads. */
export async function saveToAlbum(picture: string) {
  const answer = await fetch(picture);
  if (!answer.ok) throw new Error(`No picture at ${picture}`);
  const address = URL.createObjectURL(await answer.blob());
  const link = document.createElement('a');
  link.href = address;
  link.download = `${Date.now()}.png`;
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
