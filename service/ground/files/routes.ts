import multipart, {type MultipartFile} from '@fastify/multipart';
import type {FastifyInstance, FastifyReply, FastifyRequest} from 'fastify';
import {Refusal, refuse} from '../action.ts';
import {credentialsOf, type Fields} from '../form.ts';
import {sessionOf} from '../sessions.ts';
import {TooBusy} from '../Turns.ts';
import {isPicture, mimeOf} from './kindOf.ts';
import {sendPart} from './sendPart.ts';
import {addressOf, type FileRow, type FileStore, MOST_BYTES, TOO_MUCH} from './store.ts';

const CHUNK = 10_485_760;
/** What is removed stays in nobody's browser for longer. After that it asks whether the file still stands, and gets no more than yes. */
const FRESH = 'private, max-age=3600';
/** Sides of the smaller forms: any other number would fill the disk with near-copies. */
const SIDES = [100, 350, 800];
const EXIST = {no: 0, yes: 1, illegal: 2};

const word = (value: unknown) => (typeof value === 'string' ? value : '');

/** Uploads don't go through the actions: they are streams, and large. */
export async function addFileRoutes(server: FastifyInstance, store: FileStore) {
  await server.register(multipart, {limits: {fileSize: MOST_BYTES, files: 20, fields: 30}});

  // A browser sends its cookies for every page that asks it to, so the identity has a header of its own.
  const userOf = ({headers}: FastifyRequest) =>
    sessionOf(store.db, credentialsOf(word(headers.identity)))?.userId ?? refuse('请先登录', {code: 403});
  const take = (path: string, work: (userId: number, request: FastifyRequest) => Promise<object>) =>
    server.post(path, request => answering(async () => work(userOf(request), request)));

  take('/fileUpload/uploadSaveFile/:group.html', (userId, request) => takeFiles(store, userId, request));
  const steps = stepsOf(store);
  take('/fileUpload/chunkUpload/:group.html', async (userId, request) => {
    if (request.isMultipart()) return takeChunk(store, userId, (await request.file()) ?? refuse('没有收到内容'));
    const fields = (request.body ?? {}) as Fields;
    const status = word(fields.status);
    return Object.hasOwn(steps, status) ? steps[status](userId, fields) : refuse('请求无法识别');
  });
  server.get<FileRequest>('/static/img/generalfiles/real/:business/md5/:first/:second/:name', (request, reply) =>
    sendFile(store, request, reply),
  );
}

async function answering(work: () => Promise<object>): Promise<object> {
  try {
    return await work();
  } catch (error) {
    if (error instanceof Refusal) return {...error.reply, isSucc: 'fail', errorMsg: error.message};
    if (isFull(error)) {
      console.error('The disk is full: nobody can upload anything.');
      return {isSucc: 'fail', errorMsg: new TooBusy().message};
    }
    // The parser says so of a body that is none, and gives it no status.
    if (error instanceof Error && /multipart/i.test(error.message)) Object.assign(error, {statusCode: 400});
    throw error;
  }
}

/** Also of what another thread has met, whose faults keep only their words. */
const isFull = (error: unknown) => /ENOSPC|disk is full/.test(String(error));

async function takeFiles(store: FileStore, userId: number, request: FastifyRequest) {
  const business = word(request.headers.business);
  const most = Math.min(Number(request.headers['content-length'] ?? MOST_BYTES), MOST_BYTES);
  const fileInfos = [];
  for await (const part of request.files()) {
    const {size, name, business: kept} = await store.take(userId, part.file, {business, realName: part.filename, most});
    const info = {realFilename: part.filename, physicalFilename: name, business: kept, filesize: size, fileSize: size};
    fileInfos.push(info);
  }
  return {isSucc: 'success', fileInfos};
}

/** The phone's questions before, between and after the parts of a large file. */
const stepsOf = (store: FileStore): Record<string, (userId: number, fields: Fields) => object | Promise<object>> => ({
  async md5Check(userId, {md5, size}) {
    const {md5: digest, size: bytes} = identity({md5, size});
    if (bytes > MOST_BYTES) return {ifExist: EXIST.illegal};
    const refusal = store.refusalOf(userId, digest);
    if (refusal) refuse(refusal);
    if (bytes > store.restOf(userId)) refuse(TOO_MUCH);
    // Only what the user has brought: else anybody could read a file by its checksum.
    const known = await store.known(userId, digest);
    return known ? {ifExist: EXIST.yes, ...linkOf(known)} : {ifExist: EXIST.no};
  },
  chunkCheck: (userId, fields) => ({
    ifExist: store.parts.has(userId, identity(fields).uniqueName, Number(fields.chunkIndex)) ? EXIST.yes : EXIST.no,
  }),
  async chunksMerge(userId, fields) {
    const {uniqueName, md5, size} = identity(fields);
    const about = {business: word(fields.business) || 'files', realName: word(fields.realName), md5, most: size};
    // A phone that has missed the answer asks again, and the parts are gone by then.
    const merged = await store.known(userId, md5);
    const file = merged ?? (await store.parts.merge(userId, uniqueName, Math.ceil(size / CHUNK), about));
    return {status: 1, ...linkOf(file)};
  },
});

async function takeChunk(store: FileStore, userId: number, {fields, file}: MultipartFile) {
  const given = Object.fromEntries(
    Object.entries(fields).map(([name, part]) => [name, part && 'value' in part ? word(part.value) : '']),
  );
  const {uniqueName, size} = identity(given);
  const index = Number(given.chunkIndex);
  const count = Math.ceil(size / CHUNK);
  if (!Number.isInteger(index) || index < 1 || index > count || size > MOST_BYTES) refuse('分片无法识别');
  const bytes = index < count ? CHUNK : size - (count - 1) * CHUNK;
  const isWhole = await store.parts.take(userId, uniqueName, index, file, bytes);
  return isWhole ? {status: 1} : refuse('分片不完整，请重试');
}

type FileRequest = {Params: {name: string}; Querystring: {size?: string}};

async function sendFile(store: FileStore, request: FastifyRequest<FileRequest>, reply: FastifyReply) {
  const name = request.params.name.slice(0, 32);
  const file = store.shownFile(name);
  if (!file || addressOf(file) !== request.url.split('?')[0]) return reply.callNotFound();
  const side = SIDES.find(known => known >= Number(request.query.size));
  const isSmall = Boolean(request.query.size && side && isPicture(file.ext));
  const tag = `"${name}${isSmall ? side : ''}"`;
  reply.header('Cache-Control', FRESH).header('ETag', tag);
  if (request.headers['if-none-match'] === tag) return reply.code(304).send();
  const path = isSmall ? await store.thumbnail(file, side!) : store.pathOf(file);
  reply.type(isSmall ? 'image/webp' : mimeOf(file.ext));
  reply.header('Content-Security-Policy', "default-src 'none'");
  return sendPart(path, request, reply);
}

const linkOf = (file: Pick<FileRow, 'id' | 'name' | 'business' | 'size' | 'ext'>) => ({
  fileId: String(file.id),
  downLink: addressOf(file),
});

/** Which file a request is about, where that can be one. */
function identity(fields: Fields) {
  const md5 = word(fields.md5).toLowerCase();
  const size = Number(fields.size);
  if (!/^[0-9a-f]{32}$/.test(md5) || !Number.isSafeInteger(size) || size < 1) refuse('文件信息不正确');
  return {md5, size, uniqueName: `${md5}${size}`};
}
