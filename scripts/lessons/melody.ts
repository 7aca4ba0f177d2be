const RATE = 16_000;
/** A scale of five notes, low enough to be heard beside somebody who sleeps. */
const NOTES = [196, 220, 261.6, 293.7, 329.6, 392, 440];
const TUNE = [0, 2, 3, 5, 4, 3, 2, 4, 5, 6, 5, 3, 4, 2, 1, 0];

/** A plucked string: noise that runs round in a loop as long as its tone, and grows softer with each turn. */
function pluck(into: Float32Array, start: number, tone: number, loudness: number) {
  const length = Math.round(RATE / tone);
  const string = new Float32Array(length);
  // The same noise each time: a film that is drawn anew comes out as it was.
  let seed = 7;
  for (let at = 0; at < length; at++) {
    seed = (seed * 16_807) % 2_147_483_647;
    string[at] = seed / 1_073_741_823.5 - 1;
  }
  // Without the highest tones it sounds like a string, and not like a tin.
  for (let turn = 0; turn < 3; turn++)
    for (let at = 0; at < length; at++) string[at] = (string[at] + string[(at + 1) % length]) / 2;
  for (let at = 0; start + at < into.length && at < RATE * 3; at++) {
    const place = at % length;
    into[start + at] += string[place] * loudness;
    string[place] = 0.497 * (string[place] + string[(place + 1) % length]);
  }
}

/** A note where each picture begins, as a WAV file; `scenes` are their lengths in seconds. */
export function melody(scenes: readonly number[]) {
  const samples = new Float32Array(Math.round(scenes.reduce((sum, length) => sum + length, 0) * RATE));
  let start = 0;
  for (const [at, length] of scenes.entries()) {
    const note = TUNE[at % TUNE.length];
    pluck(samples, Math.round(start * RATE), NOTES[note], 0.5);
    pluck(samples, Math.round((start + 0.35) * RATE), NOTES[(note + 2) % NOTES.length], 0.28);
    start += length;
  }
  const file = Buffer.alloc(44 + samples.length * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(36 + samples.length * 2, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(samples.length * 2, 40);
  for (const [at, sample] of samples.entries())
    file.writeInt16LE(Math.round(Math.max(-1, Math.min(1, sample)) * 32_000), 44 + at * 2);
  return file;
}
