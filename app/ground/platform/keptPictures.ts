import {Directory, File, Paths} from 'expo-file-system';

/** Named by their content: no two get into each other's way, and the system may clear the folder. */
function fileOf(md5: string) {
  const folder = new Directory(Paths.cache, 'pictures');
  folder.create({intermediates: true, idempotent: true});
  return new File(folder, md5.replace(/[^0-9a-f]/g, ''));
}

/** The address of a picture that was fetched ahead, as long as it is whole. */
export async function keptPicture(_url: string, md5: string) {
  const file = fileOf(md5);
  return file.exists && (await file.digest('MD5')) === md5 ? file.uri : undefined;
}

/** Fetches it, unless it is there. One that isn't what it should be is left out. */
export async function keepPicture(url: string, md5: string) {
  if (await keptPicture(url, md5)) return;
  await File.downloadFileAsync(url, fileOf(md5), {idempotent: true});
  if (!(await keptPicture(url, md5))) fileOf(md5).delete();
}
