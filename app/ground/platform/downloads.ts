import {Directory, DownloadTask, File, Paths} from 'expo-file-system';
import type {Download, Unfinished} from './Download.ts';
import {emitter} from './emitter.ts';

type Stopped = Unfinished & {pause: ReturnType<DownloadTask['savable']>};

const running = new Map<string, DownloadTask>();
/** Downloads that are wanted again before they have stopped. */
const wantedAgain = new Set<string>();

/** Ids come from outside, so none of them may lead to another folder. */
function fileOf(id: string, ending = '') {
  const folder = new Directory(Paths.cache, 'downloads');
  folder.create({intermediates: true, idempotent: true});
  return new File(folder, `of-${encodeURIComponent(id)}${ending}`);
}
const partOf = (id: string) => fileOf(id, '.part');
const noteOf = (id: string) => fileOf(id, '.json');

function drop(file: File) {
  if (file.exists) file.delete();
  return file;
}

function stoppedAt(id: string): Stopped | undefined {
  try {
    return JSON.parse(noteOf(id).textSync());
  } catch {
    // Nothing was stopped, or the system has cleared the folder.
  }
}

/**
 * Downloads a file and tells of it by events, each followed by the id: "downloadLoading", then "downloadOnComplete",
 * "downloadError" or "downloadCancel". Goes on where the same download was stopped, and
 * fetches no file twice.
 */
export async function startDownload({urls, id = '', checksum}: Download): Promise<void> {
  const {exists, uri} = fileOf(id);
  if (exists && checksum && (await fileMatches(uri, checksum)))
    return emitter.emit(`downloadOnComplete${id}`, {onCompleteData: uri});
  if (running.has(id)) return void wantedAgain.add(id);
  const progress: Unfinished = {mCurr: 0, total: 0};
  const options = {
    onProgress({bytesWritten, totalBytes}: {bytesWritten: number; totalBytes: number}) {
      Object.assign(progress, {mCurr: bytesWritten, total: totalBytes});
      emitter.emit(`downloadLoading${id}`, {receiveBytes: bytesWritten, totalBytes});
    },
  };
  const tasks = urls.map(url => () => new DownloadTask(url, drop(partOf(id)), options));
  const stopped = stoppedAt(id);
  // A file at another address is another version.
  if (stopped && urls.includes(stopped.pause.url))
    tasks.unshift(() => DownloadTask.fromSavable(stopped.pause, options));

  for (const make of tasks) {
    const end = await run(id, make, progress, checksum).catch(() => 'failed' as const);
    if (end === 'done') return emitter.emit(`downloadOnComplete${id}`, {onCompleteData: fileOf(id).uri});
    if (end === 'stopped' && wantedAgain.has(id)) return startDownload({urls, id, checksum});
    if (end === 'stopped') return emitter.emit(`downloadCancel${id}`, {cancelData: id});
  }
  emitter.emit(`downloadError${id}`);
}

async function run(id: string, make: () => DownloadTask, progress: Unfinished, checksum?: string) {
  try {
    const task = make();
    running.set(id, task);
    drop(noteOf(id));
    const part = await (task.state === 'paused' ? task.resumeAsync() : task.downloadAsync());
    if (!part) {
      const pause = task.savable();
      // Without anything to go on from, the next start begins anew.
      if (pause.resumeData) noteOf(id).writeSync(JSON.stringify({...progress, pause} satisfies Stopped));
      return 'stopped';
    }
    if (checksum && !(await fileMatches(part.uri, checksum))) return 'failed';
    part.moveSync(fileOf(id), {overwrite: true});
    return 'done';
  } finally {
    running.delete(id);
  }
}

/** Keeps what has arrived for the next start. */
export function stopDownload(id = '') {
  const task = running.get(id);
  wantedAgain.delete(id);
  if (task?.state === 'active') task.pause();
}

/** The address for a new script bundle. */
export const bundlePath = async () => fileOf('bundle').uri;

export const unfinishedDownload = async (id: string): Promise<Unfinished | undefined> => stoppedAt(id);

export async function downloadedFile(id: string) {
  const file = fileOf(id);
  return file.exists ? file.uri : undefined;
}

export const removeDownload = (id: string) => [fileOf(id), partOf(id), noteOf(id)].forEach(drop);

/** The length of the checksum tells which one it is. */
export async function fileMatches(path: string, checksum: string) {
  const digest = await new File(path).digest(checksum.length === 32 ? 'MD5' : 'SHA-256');
  return digest === checksum.toLowerCase();
}

/** Downloads one address to a given place. */
export async function downloadTo(
  url: string,
  path: string,
  onProgress: (received: number, total: number) => void,
  signal: AbortSignal,
) {
  await File.downloadFileAsync(url, new File(path), {
    idempotent: true,
    signal,
    onProgress: ({bytesWritten, totalBytes}) => onProgress(bytesWritten, totalBytes),
  });
}
