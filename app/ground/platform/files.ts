import {File} from 'expo-file-system';
import type {DocumentEntry} from './DocumentEntry.ts';

/**
 * Apps may not look through a phone's folders, so the user names the files in the phone's own picker: as many as they like, and
 * none when they leave it.
 */
export async function pickFiles(mimeTypes: string): Promise<DocumentEntry[]> {
  const {result} = await File.pickFileAsync({mimeTypes, multipleFiles: true});
  return (result ?? []).map(({name, size, uri}) => ({name, size, path: uri}));
}
