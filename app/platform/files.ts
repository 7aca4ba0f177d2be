import {File} from 'expo-file-system';
import type {DocumentEntry} from './DocumentEntry.ts';

/** The type check reads the browser's side of the package, which has no picker. */
type Picker = {
  pickFileAsync(options: {mimeTypes: string; multipleFiles: true}): Promise<{result: PhoneFile[] | null}>;
};
type PhoneFile = {name: string; size: number; uri: string};

/**
 * Apps may not look through a phone's folders, so the user names the files in the phone's own picker: as many as they like, and
 * none when they leave it.
 */
async function pick(mimeTypes: string): Promise<DocumentEntry[]> {
  const {result} = await (File as unknown as Picker).pickFileAsync({mimeTypes, multipleFiles: true});
  return (result ?? []).map(({name, size, uri}) => ({name, size, path: uri}));
}

export const RTFileManager = {
  getImage: () => pick('image/*'),
  getVideo: () => pick('video/*'),
  getDocument: pick,
  /** The media store itself stays closed. */
  query: async (..._asked: unknown[]): Promise<DocumentEntry[]> => [],
};
