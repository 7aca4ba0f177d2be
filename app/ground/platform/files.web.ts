import type {DocumentEntry} from './DocumentEntry.ts';

/** Asks for files of one type. Browsers open the question only soon after a press. */
export function pickFiles(mimeType: string): Promise<DocumentEntry[]> {
  return new Promise(resolve => {
    const input = document.createElement('input');
    Object.assign(input, {type: 'file', accept: mimeType, multiple: true});
    // Their addresses serve until the page is left.
    const entry = (file: File) => ({name: file.name, size: file.size, path: URL.createObjectURL(file)});
    input.onchange = () => resolve(Array.from(input.files ?? [], entry));
    input.oncancel = () => resolve([]);
    input.click();
  });
}
