import {join} from 'node:path';

/** The films in the seeded topics, drawn by `scripts/clips.ts`. */
const clips = ['lines', 'elements', 'clashes', 'matches', 'hours'];

export const addressOfClip = (name: string) => `/clip/${name}.mp4`;
const addresses = new Set(clips.map(addressOfClip));
export const isClip = (address: string) => addresses.has(address);

export const circleClip = (name: string) =>
  clips.includes(name) ? join(import.meta.dirname, 'clips', `${name}.mp4`) : undefined;
