import {md5} from '@noble/hashes/legacy.js';
import {bytesToHex} from '@noble/hashes/utils.js';
import {ask} from '../network/ask.ts';
import {isCancelled, sendForm} from '../network/sendForm.ts';
import {toQueryString} from '../network/toQueryString.ts';
import {type LocalFile, openLocalFile} from '../platform/localFile';
import {smallerPicture} from '../platform/smallerPicture';
import {Config} from './Config.ts';
import {brokenFilm} from './filmFault.ts';

/** A file that a picker gave. */
type Upload = {path: string; mime: string; name: string};

type UploadOptions = {
  /** What the files belong to: avatar, xs, feedback, topic, viewback, course… */
  business?: string;
  /** `spared` is the part of `sent` that the service had already, and that didn't have to travel. */
  onProgress?(sent: number, all: number, spared: number): void;
  /** Told of each file, by its place, as soon as the service has it: later ones may fail. */
  onArrived?(place: number, id: number): void;
  signal?: AbortSignal;
};

const groupOf = () => Config.network.gid;
const wordOf = (answer: {errorMsg?: string; succText?: string}) =>
  answer.errorMsg || answer.succText || '上传失败，请重试';

/**
 * Brings files to the service and answers their ids, in order. Large ones go in parts: after a break the same call goes on with
 * what is missing.
 */
export async function uploadFiles(
  files: readonly Upload[],
  {business = 'other', onProgress, onArrived, signal}: UploadOptions = {},
) {
  const opened: Opened[] = [];
  // One after another: a photo takes 50 MB while it is drawn.
  for (const file of files) {
    opened.push(await lightened(file));
    signal?.throwIfAborted();
  }
  const all = opened.reduce((sum, {content}) => sum + content.size, 0);
  let before = 0;
  let spared = 0;
  const ids: number[] = [];
  try {
    for (const [place, file] of opened.entries()) {
      const {size} = file.content;
      const report = (sent: number) => onProgress?.(before + Math.min(sent, size), all, spared);
      const spare = (bytes: number) => void (spared += bytes);
      const isLarge = size > Config.chunkUpload.chunkSize;
      ids.push(await (isLarge ? sendInParts : sendWhole)(file, {business, signal, report, spare}));
      signal?.throwIfAborted();
      onArrived?.(place, ids[place]);
      before += size;
      report(0);
    }
    return ids;
  } catch (failure) {
    if (isCancelled(failure) && ids.length) cancelUpload(ids);
    throw failure;
  }
}

type Sending = {business: string; signal?: AbortSignal; report(sent: number): void; spare(bytes: number): void};
type Opened = Upload & {content: LocalFile};

const open = async (file: Upload): Promise<Opened> => ({
  ...file,
  content: await openLocalFile(file.path, file.name, file.mime),
});

/** Photos travel as large as they are looked at: those of a phone's camera would take a minute on a weak network. */
async function lightened(file: Upload) {
  const {light, side} = Config.photo;
  const opened = await open(file);
  const fault = file.mime.startsWith('video/') && (await brokenFilm(opened.content));
  if (fault) throw new Error(fault);
  // A moving picture would stand still.
  if (!file.mime.startsWith('image/') || file.mime === 'image/gif' || opened.content.size <= light) return opened;
  try {
    const {path, mime, name} = await smallerPicture(file, side);
    const ending = name.slice(name.lastIndexOf('.'));
    const smaller = await open({path, mime, name: file.name.replace(/(\.\w+)?$/, ending)});
    return smaller.content.size < opened.content.size ? smaller : opened;
  } catch {
    // The service may be able to read a picture that this device can't draw.
    return opened;
  }
}

async function sendWhole({name, content}: Opened, {business, signal, report}: Sending) {
  const {uploadUrl, uploadUrlPrefix} = Config.fileSaveUpload;
  const {value, done} = await content.body();
  const form = new FormData();
  form.append('file', value, name);
  const answer = await sendForm(`${uploadUrl}/${groupOf()}${uploadUrlPrefix}`, form, {
    headers: {business},
    onProgress: report,
    signal,
  }).finally(done);
  if (answer.isSucc !== 'success') throw new Error(wordOf(answer));
  const {module, action} = Config.saveFileInfos;
  const {fileIds} = await ask(module, action, {attachmentInfos: JSON.stringify(answer.fileInfos)});
  return fileIds[0];
}

async function sendInParts({name, content}: Opened, {business, signal, report, spare}: Sending) {
  const {chunkSize, uploadUrl} = Config.chunkUpload;
  const {size} = content;
  const digest = (await content.digest?.()) ?? (await digestOf(content, signal));
  const identity = {md5: digest, size, uniqueName: `${digest}${size}`, realName: name, pureRealName: name, business};
  const url = `${uploadUrl}/${groupOf()}${Config.fileSaveUpload.uploadUrlPrefix}`;
  const headers = {'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8'};
  const step = (status: string, more = {}) =>
    sendForm(url, `&${toQueryString({...identity, ...more, status})}`, {headers, signal});

  const known = await step('md5Check');
  if (known.ifExist === 1) {
    spare(size);
    return Number(known.fileId);
  }
  if (known.ifExist !== 0) throw new Error(known.ifExist === 2 ? '文件太大' : wordOf(known));

  const chunks = Math.ceil(size / chunkSize);
  let sent = 0;
  for (let chunkIndex = chunks; chunkIndex >= 1; chunkIndex--) {
    const [start, end] = [(chunkIndex - 1) * chunkSize, Math.min(chunkIndex * chunkSize, size)];
    if ((await step('chunkCheck', {chunkIndex})).ifExist !== 1) {
      const {value, done} = await content.body(start, end);
      const form = new FormData();
      for (const [field, text] of Object.entries({...identity, chunkIndex})) form.append(field, String(text));
      form.append('file', value, name);
      const before = sent;
      const onProgress = (part: number) => report(before + Math.min(part, end - start));
      const answer = await sendForm(url, form, {onProgress, signal}).finally(done);
      if (answer.status !== 1) throw new Error(wordOf(answer));
    } else spare(end - start);
    sent += end - start;
    report(sent);
  }
  const merged = await step('chunksMerge', {chunks, ext: name.split('.').at(-1)});
  if (merged.status !== 1) throw new Error(wordOf(merged));
  return Number(merged.fileId);
}

const READ = 1024 * 1024;

async function digestOf(content: LocalFile, signal?: AbortSignal) {
  const hash = md5.create();
  for (let start = 0; start < content.size; start += READ) {
    signal?.throwIfAborted();
    hash.update(await content.read(start, Math.min(start + READ, content.size)));
  }
  return bytesToHex(hash.digest());
}

/** Takes back what has come to no use. */
const cancelUpload = (ids: readonly number[]) =>
  void ask('fileUpload', 'cancelFileUpload', {fileIds: ids.join()}).catch(() => {});
