const text = (bytes: Buffer, from: number, to: number) => bytes.subarray(from, to).toString('latin1');

type Kind = {ext: string; mime: string; is(bytes: Buffer): boolean};
const starts = (...signs: number[]) => {
  const start = Buffer.from(signs);
  return (bytes: Buffer) => bytes.subarray(0, start.length).equals(start);
};
const brand = (names: RegExp) => (bytes: Buffer) => text(bytes, 4, 8) === 'ftyp' && names.test(text(bytes, 8, 12));

const kinds: Kind[] = [
  {ext: 'jpg', mime: 'image/jpeg', is: starts(0xff, 0xd8, 0xff)},
  {ext: 'png', mime: 'image/png', is: starts(0x89, 0x50, 0x4e, 0x47)},
  {ext: 'gif', mime: 'image/gif', is: bytes => text(bytes, 0, 4) === 'GIF8'},
  {ext: 'webp', mime: 'image/webp', is: bytes => text(bytes, 0, 4) === 'RIFF' && text(bytes, 8, 12) === 'WEBP'},
  {ext: 'heic', mime: 'image/heic', is: brand(/^(heic|heix|mif1|msf1)/)},
  {ext: 'avif', mime: 'image/avif', is: brand(/^avi[fs]/)},
  {ext: 'm4a', mime: 'audio/mp4', is: brand(/^M4A/)},
  {ext: 'mov', mime: 'video/quicktime', is: brand(/^qt/)},
  {ext: 'mp4', mime: 'video/mp4', is: brand(/./)},
  {ext: 'webm', mime: 'video/webm', is: starts(0x1a, 0x45, 0xdf, 0xa3)},
  {ext: 'mp3', mime: 'audio/mpeg', is: bytes => text(bytes, 0, 3) === 'ID3' || (bytes[0] === 0xff && bytes[1] >= 0xe0)},
  {ext: 'wav', mime: 'audio/wav', is: bytes => text(bytes, 0, 4) === 'RIFF' && text(bytes, 8, 12) === 'WAVE'},
  {ext: 'pdf', mime: 'application/pdf', is: bytes => text(bytes, 0, 5) === '%PDF-'},
];

/** How many bytes tell it. */
export const HEAD = 16;

/**
 * The kind of a file by its own bytes, since names and headers say whatever their sender likes. Undefined for files that we don't
 * keep.
 */
export const kindOf = (head: Buffer) => kinds.find(({is}) => is(head));
export const mimeOf = (ext: string) => kinds.find(kind => kind.ext === ext)?.mime ?? 'application/octet-stream';
export const isPicture = (ext: string) => mimeOf(ext).startsWith('image/') && ext !== 'heic';
