import {readFile, stat} from 'node:fs/promises';
import {inTurn} from '../../ground/inTurn.ts';

/** In pixels: sharp on phones, also when somebody looks closer. */
const WIDTH = 1200;

/** In pixels. Somebody could draw a page like a strip of tape. */
const MOST_HEIGHT = 8 * WIDTH;
/** A document is read whole for each of its pages, and takes its size several times over. */
const MOST_BYTES = 100 * 1024 * 1024;

async function countPages(path: string) {
  if ((await stat(path)).size > MOST_BYTES) return 0;
  const opened = await open(path).catch(() => undefined);
  const pages = opened?.document.getPageCount() ?? 0;
  opened?.close();
  return pages;
}

/** A page as a picture: not every phone can show such a document inside an app. */
async function drawPage(path: string, page: number) {
  const {document, close} = await open(path);
  const {default: sharp} = await import('sharp');
  try {
    const shown = document.getPage(page);
    const {originalWidth, originalHeight} = shown.getOriginalSize();
    const {data} = await shown.render({
      scale: Math.min(WIDTH / originalWidth, MOST_HEIGHT / originalHeight),
      render: ({data: raw, width, height}) =>
        sharp(raw, {raw: {width, height, channels: 4}})
          .flatten({background: 'white'})
          .webp({quality: 85})
          .toBuffer(),
    });
    return data;
  } finally {
    close();
  }
}

async function open(path: string) {
  const {PDFiumLibrary} = await import('@hyzyla/pdfium');
  const library = await PDFiumLibrary.init();
  try {
    const document = await library.loadDocument(await readFile(path));
    const close = () => {
      document.destroy();
      library.destroy();
    };
    return {document, close};
  } catch (error) {
    library.destroy();
    throw error;
  }
}

/** A page can be made so that it is never done. */
const rules = {thread: 'papers', usual: 6000, within: 20_000};

/** 0 where it is no such document, or too large a one. Both are given whoever has brought it, whose turn it is. */
export const pagesOf = inTurn(import.meta.filename, countPages, rules);
export const pagePicture = inTurn(import.meta.filename, drawPage, rules);
export {countPages, drawPage};
