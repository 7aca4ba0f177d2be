import {readFile} from 'node:fs/promises';
import {aside} from '../../ground/aside.ts';

/** In pixels: sharp on phones, also when somebody looks closer. */
const WIDTH = 1200;

async function countPages(path: string) {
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
    const {data} = await shown.render({
      scale: WIDTH / shown.getOriginalSize().originalWidth,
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

/** 0 where it is no such document. */
export const pagesOf = aside(import.meta.filename, countPages);
export const pagePicture = aside(import.meta.filename, drawPage);
export {countPages, drawPage};
