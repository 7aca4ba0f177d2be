import {File} from 'expo-file-system';
import type {DocumentEntry} from './DocumentEntry.ts';

/**
 * Apps may not look through a phone's folders, so the user names the files in the phone's own picker: as many as they like, and
 * none when they leave it.
 */
async function pick(mimeTypes: string): Promise<DocumentEntry[]> {
  const {result} = await File.pickFileAsync({mimeTypes, multipleFiles: true});
  return (result ?? []).map(({name, size, uri}) => ({name, size, path: uri}));
}

export const RTFileManager = {
  getImage: () => pick('image/*'),
  getVideo: () => pick('video/*'),
  getDocument: pick,
  /** The media store itself stays closed. */
  query: async (..._asked: unknown[]): Promise<DocumentEntry[]> => [],
};
