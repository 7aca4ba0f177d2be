/** Two tones of a small bell: pitch in hertz, and when each begins, in seconds. */
const TONES = [
  [1319, 0],
  [1760, 0.12],
];
const LENGTH = 0.5;

let context: AudioContext | undefined;

/** A message has come. Browsers stay silent until the page has been pressed once. */
export async function chime() {
  if (typeof AudioContext === 'undefined') return;
  context ??= new AudioContext();
  // It sleeps if it was made before that press.
  if (context.state !== 'running' && navigator.userActivation?.hasBeenActive) await context.resume();
  if (context.state !== 'running') return;
  for (const [frequency, after] of TONES) {
    const begin = context.currentTime + after;
    const tone = new OscillatorNode(context, {frequency});
    const volume = new GainNode(context, {gain: 0.12});
    volume.gain.setValueAtTime(0.12, begin);
    volume.gain.exponentialRampToValueAtTime(0.0001, begin + LENGTH);
    tone.connect(volume).connect(context.destination);
    tone.start(begin);
    tone.stop(begin + LENGTH);
  }
}
