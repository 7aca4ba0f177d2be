/** The partials of a small bronze disc: pitch in hertz, loudness, and how long each is heard in seconds. */
const PARTIALS = [
  [2730, 0.1, 0.22],
  [4410, 0.07, 0.16],
  [7160, 0.04, 0.09],
];

let context: AudioContext | undefined;

/** Gets the sound ready. Browsers allow it only from a press on. */
export function prepareClink(_coins: number) {
  if (typeof AudioContext === 'undefined') return;
  context ??= new AudioContext();
  void context.resume();
}

/** A coin lands: it is heard and, where the device can, felt. */
export function clink(coin: number) {
  navigator.vibrate?.(18);
  if (context?.state !== 'running') return;
  const now = context.currentTime;
  for (const [pitch, loudness, length] of PARTIALS) {
    const tone = new OscillatorNode(context, {frequency: pitch * (1 + coin * 0.035)});
    const volume = new GainNode(context, {gain: loudness});
    volume.gain.exponentialRampToValueAtTime(0.0001, now + length);
    tone.connect(volume).connect(context.destination);
    tone.start(now);
    tone.stop(now + length);
  }
}
