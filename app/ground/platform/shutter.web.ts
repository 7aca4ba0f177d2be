/** The mirror goes up and comes down again: when each is heard, in seconds, and how loud. */
const CLICKS = [
  [0, 0.5],
  [0.085, 0.38],
];
const LENGTH = 0.04;

let context: AudioContext | undefined;

/** What a camera sounds like. */
export function shutterSound() {
  if (typeof AudioContext === 'undefined') return;
  context ??= new AudioContext();
  const noise = context.createBuffer(1, context.sampleRate * LENGTH, context.sampleRate);
  const samples = noise.getChannelData(0);
  for (let at = 0; at < samples.length; at++)
    samples[at] = (Math.random() * 2 - 1) * Math.exp((-9 * at) / samples.length);
  for (const [at, gain] of CLICKS) {
    const click = new AudioBufferSourceNode(context, {buffer: noise});
    click.connect(new GainNode(context, {gain})).connect(context.destination);
    click.start(context.currentTime + at);
  }
}

export const vibrate = () => void navigator.vibrate?.(40);
