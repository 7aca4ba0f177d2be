import {open, stat} from 'node:fs/promises';
import type {InputTrack, StreamTargetChunk} from 'mediabunny';

type Film = typeof import('mediabunny');
type Copying = import('mediabunny').Conversion;

/** Bytes that are kept free for each packet's place in the table of contents, where that stands first. */
const ROOM = 44;

const formatOf = (
  ext: string,
  isRoomy: boolean,
  {MovOutputFormat, Mp3OutputFormat, Mp4OutputFormat, WavOutputFormat, WebMOutputFormat}: Film,
) => {
  // Players begin before the whole film has come. In hours of silence the free room would be most of the film: there they jump.
  const isoRules = {fastStart: isRoomy ? 'reserve' : false} as const;
  if (ext === 'mov') return new MovOutputFormat(isoRules);
  if (ext === 'webm') return new WebMOutputFormat();
  if (ext === 'mp3') return new Mp3OutputFormat();
  return ext === 'wav' ? new WavOutputFormat() : new Mp4OutputFormat(isoRules);
};

/**
 * Copies pictures and sound of a film as they are, and nothing else that its file holds. Answers whether that is a film of a known
 * kind. New iPhones add the sound once more in a form of their own, for headphones, which stays behind.
 *
 * The package stays at a version that keeps the times of sound behind a gap: 1.66.5 and 1.66.6 count the gap again for each packet.
 *
 * A table of contents can name the same second of a film ten thousand times, so the copy gets no more than `most` bytes.
 */
export async function rewriteFilm(from: string, to: string, ext: string, most: number) {
  // Only the thread that rewrites films needs it.
  const film = await import('mediabunny');
  const {ALL_FORMATS, Conversion, EncodedPacketSink, FilePathSource, Input, Logging, LogLevel, Output, StreamTarget} =
    film;
  Logging.level = LogLevel.Silent;
  await using kept = await open(to, 'w', 0o600);
  let copying: Copying | undefined;
  // Thrown where it happens it would end the whole thread, and nobody would learn what was wrong.
  let fault: unknown;
  const write = async ({data, position}: StreamTargetChunk) => {
    try {
      if (position + data.length > most) throw new Error('The film grows while it is copied');
      if (!fault) await kept.write(data, 0, data.length, position);
    } catch (error) {
      fault ??= error;
      copying?.cancel().catch(() => {});
    }
  };
  const target = new StreamTarget(new WritableStream({write}), {chunked: true});
  using input = new Input({formats: ALL_FORMATS, source: new FilePathSource(from)});
  try {
    const tracks = await input.getTracks();
    // Cameras also name their tracks after themselves, and the copy would take these names over.
    for (const track of tracks) track.getName = async () => null;
    const {size} = await stat(from);
    const counts = new Map<InputTrack, number>();
    for (const track of tracks) counts.set(track, (await track.computePacketStats(size)).packetCount);
    const packets = [...counts.values()].reduce((sum, count) => sum + count, 0);
    // A few bytes can claim to hold a hundred million pictures.
    if (packets >= size) return false;
    const output = new Output({format: formatOf(ext, packets * ROOM < most / 10, film), target});
    const copy = {mode: 'forced', shiftTolerance: Infinity} as const;
    // The room for the table of contents would be guessed from the film's beginning, and busy phones film unevenly.
    const countOf = (track: InputTrack) => ({maximumPacketCount: counts.get(track)});
    const counted = output.format.requiresMaximumPacketCount ? {video: countOf, audio: countOf} : {};
    copying = await Conversion.init({input, output, tags: {}, copy, ...counted});
    const kinds = new Set(copying.utilizedTracks.map(({type}) => type));
    if (!copying.isValid || copying.discardedTracks.some(({track}) => !kinds.has(track.type))) return false;
    // One that breaks off behind its table of contents would be copied without a single picture.
    const beginnings = copying.utilizedTracks.map(track => new EncodedPacketSink(track).getFirstPacket());
    if (!(await Promise.all(beginnings)).some(Boolean)) return false;
    await copying.execute();
    if (fault) throw fault;
    return true;
  } catch (error) {
    const why = (fault ?? error) as NodeJS.ErrnoException;
    // The disk's faults have a code. All others lie in the film.
    if (why.code) throw why;
    return false;
  }
}
