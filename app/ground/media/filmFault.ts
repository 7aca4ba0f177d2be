import type {LocalFile} from '../platform/localFile';

const CONVERT = '很多手机放不了这种视频，请导出为 MP4（H.264）再选';
const BROKEN = '这个视频已损坏，或不是视频';

/** Boxes that hold others; the rest is skipped. */
const HOLDS = new Set(['moov', 'trak', 'mdia', 'minf', 'stbl']);
/** Codecs that every phone plays, as they are called in a film's table of contents. */
const PLAYED = new Set(['avc1', 'avc3', 'mp4a', '.mp3', 'V_MPEG4/ISO/AVC', 'A_AAC']);
/** So early a WebM or its like names its codecs: the first picture follows. */
const WEBM_HEAD = 16 * 1024;
/** A table of contents of a whole day's film is smaller. */
const MOST = 64 * 1024 * 1024;

type Read = Pick<LocalFile, 'size' | 'read'>;

/**
 * Why not everybody could watch this film: read from its table of contents before it travels. The service looks at all of it
 * later. Nothing where nothing speaks against it.
 */
export async function filmFault(file: Read): Promise<string | undefined> {
  const codecs = await codecsOf(file);
  if (typeof codecs === 'string') return codecs;
  return codecs.every(codec => PLAYED.has(codec)) ? undefined : CONVERT;
}

/** Why the service would refuse this film after all of it has travelled. */
export async function brokenFilm(file: Read): Promise<string | undefined> {
  const codecs = await codecsOf(file);
  return typeof codecs === 'string' ? codecs : undefined;
}

/** The codecs of its pictures and its sound, or what is wrong with it. */
async function codecsOf(file: Read) {
  const head = await file.read(0, Math.min(file.size, 64));
  const text = textOf(head);
  if (head[0] === 0x1a && head[1] === 0x45) return webmCodecsOf(file);
  if (text.slice(4, 8) !== 'ftyp') return /^(RIFF|\.RMF|FLV)/.test(text) ? CONVERT : BROKEN;
  for (let start = 0; start + 16 <= file.size; ) {
    const {name, size, header} = boxAt(await file.read(start, start + 16), 0, file.size - start);
    if (size < header) return BROKEN;
    if (name === 'moov') {
      if (size > MOST || start + size > file.size) return BROKEN;
      const codecs = codecsIn(await file.read(start, start + size));
      return codecs.length ? codecs : BROKEN;
    }
    start += size;
  }
  // It broke off before its end, where many cameras write it.
  return BROKEN;
}

/** iPhones play none of its own codecs, but browsers and recorders put others there, and the service moves those into an MP4. */
async function webmCodecsOf(file: Read) {
  let head = '';
  for (const byte of await file.read(0, Math.min(file.size, WEBM_HEAD))) head += String.fromCharCode(byte);
  return head.match(/[VA]_[A-Z][A-Z\d/]{2,}/g) ?? BROKEN;
}

const textOf = (bytes: Uint8Array) => String.fromCharCode(...bytes.subarray(0, 64));

function boxAt(bytes: Uint8Array, at: number, rest: number) {
  const view = new DataView(bytes.buffer, bytes.byteOffset + at);
  const name = textOf(bytes.subarray(at + 4, at + 8));
  const size = view.getUint32(0);
  if (size === 1) return {name, size: view.getUint32(8) * 2 ** 32 + view.getUint32(12), header: 16};
  return {name, size: size || rest, header: 8};
}

/** Of the first pictures and the first sound: a film may hold the sound once more, for headphones, and nobody needs that. */
function codecsIn(table: Uint8Array) {
  const codecs = new Map<string, string>();
  const walk = (start: number, end: number, kind: {name: string}) => {
    for (let at = start; at + 8 <= end; ) {
      const {name, size, header} = boxAt(table, at, end - at);
      if (size < header) return;
      const inside = at + header;
      if (HOLDS.has(name)) walk(inside, Math.min(end, at + size), name === 'trak' ? {name: ''} : kind);
      if (name === 'hdlr') kind.name ||= textOf(table.subarray(inside + 8, inside + 12));
      if (name === 'stsd' && /vide|soun/.test(kind.name) && !codecs.has(kind.name))
        codecs.set(kind.name, textOf(table.subarray(inside + 12, inside + 16)));
      at += size;
    }
  };
  walk(0, table.length, {name: ''});
  return [...codecs.values()];
}
