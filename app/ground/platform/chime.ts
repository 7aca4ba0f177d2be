import {playSound} from './playSound.ts';

/** A message has come. */
export const chime = () => playSound(require('./sounds/chime.wav'));
