import type {HostInstance} from 'react-native';

const SHARPNESS = 2;
/** Lists would show how far they have been scrolled. */
const STILL = '::-webkit-scrollbar{display:none}*{scrollbar-width:none}';

/**
 * Takes a picture of a view, as PNG data. The browser draws it from a copy inside an SVG picture, which may load nothing: the
 * page's styles and pictures go with it.
 */
export const capture: ((view: HostInstance) => Promise<string>) | undefined = async view => {
  const element = view as unknown as HTMLElement;
  const {width, height: full} = element.getBoundingClientRect();
  const copy = element.cloneNode(true) as HTMLElement;
  copy.style.margin = '0';
  // In a picture there is nothing to press. Faces stay, and so do parts of a chart, which have the role of links.
  for (const button of copy.querySelectorAll('[role="button"]')) if (!button.querySelector('img')) button.remove();
  const height = Math.min(full, heightOf(copy, width));
  copy.style.height = `${height}px`;
  await Promise.all([...copy.querySelectorAll('img')].map(bringAlong));
  const content = new XMLSerializer().serializeToString(copy);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" lang="${document.documentElement.lang}" width="${width}" height="${height}">
    <foreignObject width="100%" height="100%"><style>${escape(styles())}${STILL}</style>
    <div xmlns="http://www.w3.org/1999/xhtml" id="root" style="all:initial;display:block">${content}</div></foreignObject></svg>`;

  const picture = new Image();
  picture.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svg)}`;
  await picture.decode();
  const canvas = Object.assign(document.createElement('canvas'), {
    width: width * SHARPNESS,
    height: height * SHARPNESS,
  });
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/png');
};

/** The app's fonts hold in it alone, and with others the lines are higher. */
const page = () => document.getElementById('root')!;

/** Elements that were taken out would leave a gap at the end. */
function heightOf(copy: HTMLElement, width: number) {
  const aside = document.createElement('div');
  aside.style.cssText = `position:absolute;visibility:hidden;width:${width}px`;
  copy.style.height = 'auto';
  aside.append(copy);
  page().append(aside);
  const {height} = copy.getBoundingClientRect();
  aside.remove();
  return height;
}

const styles = () =>
  [...document.styleSheets].flatMap(sheet => [...sheet.cssRules].map(({cssText}) => cssText)).join('\n');

const escape = (css: string) => css.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** The same picture also stands as the ground of the box around it, which is what is seen. */
async function bringAlong(image: HTMLImageElement) {
  const blob = await fetch(image.src).then(answer => answer.blob());
  const data = await new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
  for (const box of image.parentElement?.querySelectorAll<HTMLElement>('[style*="background-image"]') ?? [])
    box.style.backgroundImage = `url(${data})`;
  image.src = data;
}
