/*
 * Sounds and buzzes like a camera; neither is waited for, and a failed buzz is ignored.
 */
import {ImpactFeedbackStyle, impactAsync} from 'expo-haptics';
import {playSound} from './playSound.ts';

/** What a camera sounds like. */
export const shutterSound = () => playSound(require('./sounds/shutter.wav'));

export const vibrate = () => void impactAsync(ImpactFeedbackStyle.Medium).catch(() => {});
