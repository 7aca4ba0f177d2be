import {readFileSync} from 'node:fs';
import {expect, test} from 'vitest';
import {filmFault} from './filmFault.ts';

const film = readFileSync('service/learning/films/seeded/coins.mp4');
const faultOf = (bytes: Uint8Array) =>
  filmFault({size: bytes.length, read: async (start, end) => bytes.slice(start, end)});

/** The same film with another name in it. */
const renamed = (from: string, to: string) => Buffer.from(film.toString('latin1').replaceAll(from, to), 'latin1');

function boxes(bytes: Buffer) {
  const parts: Buffer[] = [];
  for (let at = 0; at < bytes.length; at += parts.at(-1)!.length)
    parts.push(bytes.subarray(at, at + bytes.readUInt32BE(at)));
  return parts;
}
const nameOf = (box: Buffer) => box.toString('latin1', 4, 8);

/** As new iPhones film: with the same sound a second time, in a form of their own. */
function withMoreSound(contents: Buffer) {
  const sound = boxes(contents.subarray(8)).find(box => nameOf(box) === 'trak' && box.includes('soun'))!;
  const more = Buffer.concat([contents, Buffer.from(sound.toString('latin1').replaceAll('mp4a', 'apac'), 'latin1')]);
  more.writeUInt32BE(more.length);
  return more;
}

/** The beginning of one, with the names of its codecs. */
const webm = (...codecs: string[]) =>
  Buffer.from(
    `\x1a\x45\xdf\xa3\x9fB\x82\x84webm${codecs.map(codec => `\x86${String.fromCharCode(0x80 + codec.length)}${codec}\x83`).join('')}`,
    'latin1',
  );

test('only films that every phone plays may travel', async () => {
  const parts = boxes(film);
  const contents = parts.filter(box => nameOf(box) === 'moov');
  // A film as cameras write it: they know the contents only at the end.
  const contentsLast = Buffer.concat([...parts.filter(box => !contents.includes(box)), ...contents]);
  const convert = expect.stringContaining('H.264');
  const broken = expect.stringContaining('损坏');
  const cases: [Uint8Array, unknown][] = [
    [film, undefined],
    [contentsLast, undefined],
    [Buffer.concat([parts[0], withMoreSound(contents[0])]), undefined],
    [webm('V_MPEG4/ISO/AVC', 'A_AAC'), undefined],
    [webm('V_VP9', 'A_OPUS'), convert],
    [webm(), broken],
    [renamed('avc1', 'hvc1'), convert],
    [renamed('mp4a', 'ac-3'), convert],
    [webm('V_MPEGH/ISO/HEVC', 'A_AAC'), convert],
    [Buffer.from('RIFF0000AVI LIST'), convert],
    [contentsLast.subarray(0, film.length / 2), broken],
    [Buffer.from('\x89PNG and so on', 'latin1'), broken],
    [Buffer.alloc(0), broken],
  ];
  expect(await Promise.all(cases.map(([bytes]) => faultOf(bytes)))).toEqual(cases.map(([, fault]) => fault));
});
