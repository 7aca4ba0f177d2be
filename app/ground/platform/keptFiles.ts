import {Directory, File, Paths} from 'expo-file-system';

const KEPT = 'kept:';

/** Their folder gets another address with each version of the app, so nothing may remember it. */
export function fileAt(path: string) {
  if (!path.startsWith(KEPT)) return new File(path);
  const folder = new Directory(Paths.document, 'kept');
  folder.create({intermediates: true, idempotent: true});
  return new File(folder, path.slice(KEPT.length).replace(/[^\w.-]/g, ''));
}

/**
 * Files of the app's own that outlive its runs, under addresses that stay: `kept:5f0c….jpg`. `uploadFiles` takes such an address,
 * too.
 */
export const keptFiles = {
  /** Copies what a picker gave. Pickers' own copies are cleared away by the phone. */
  async keep(address: string, path: string) {
    const file = fileAt(address);
    try {
      await fileAt(path).copy(file);
    } catch (error) {
      // A phone without room keeps the beginning of it.
      if (file.exists) file.delete();
      throw error;
    }
  },

  async remove(address: string) {
    const file = fileAt(address);
    if (file.exists) file.delete();
  },

  /** The address for pictures and players, until the app ends; nothing if there is no such file. */
  async shown(address: string): Promise<string | undefined> {
    const file = fileAt(address);
    return file.exists ? file.uri : undefined;
  },

  /** For a page that reaches no files, such as the editor's. */
  async picture(address: string): Promise<Blob | string | undefined> {
    const file = fileAt(address);
    return file.exists ? `data:${file.type};base64,${await file.base64()}` : undefined;
  },
};
