import {Directory, Paths} from 'expo-file-system';

// The system may clear these by itself at any time: pictures that were fetched, and copies of those that were picked.

/** In bytes. */
export const cacheSize = async () => new Directory(Paths.cache).size ?? 0;

export async function clearPictures() {
  for (const entry of new Directory(Paths.cache).list()) entry.delete();
}
