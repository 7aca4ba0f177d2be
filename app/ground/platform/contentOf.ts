/** What a canvas shows, as the content of a file. Only browsers have either. */
export async function contentOf(canvas: HTMLCanvasElement, quality: number, kind = 'image/jpeg') {
  const content = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, kind, quality));
  if (!content) throw new Error('The browser cannot draw this picture');
  return content;
}
