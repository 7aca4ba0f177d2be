/*
 * Maps a method code to a function that imports the form's module when called and resolves to the
 * component itself. APPOINTED has no key here, so a lookup can give undefined and the caller must
 * allow for that.
 */
import type {ComponentType} from 'react';
import {qiguaType} from '../../paipan/toCast/index.ts';
import type {MethodProps} from './MethodProps.ts';

const {MANNUAL, SINGULAR, EVEN, TIME, AUTOMATED, DIVINENAME, HANZI, SHAKE} = qiguaType;

/** The forms of the methods, fetched when they are chosen. The coins are there from the start. */
export const methodForms: Record<number, (() => Promise<ComponentType<MethodProps>>) | undefined> = {
  // The paths are written out because bundlers such as Metro resolve import() at build time.
  [MANNUAL]: async () => (await import('./ManualQigua.tsx')).ManualQigua,
  [AUTOMATED]: async () => (await import('./AutomatedQigua.tsx')).AutomatedQigua,
  [TIME]: async () => (await import('./TimeQigua.tsx')).TimeQigua,
  [SINGULAR]: async () => (await import('./SingularQigua.tsx')).SingularQigua,
  [EVEN]: async () => (await import('./EvenQigua.tsx')).EvenQigua,
  [HANZI]: async () => (await import('./HanziQigua.tsx')).HanziQigua,
  [DIVINENAME]: async () => (await import('./DivineNameQigua.tsx')).DivineNameQigua,
  [SHAKE]: async () => (await import('./ShakeQigua.tsx')).ShakeQigua,
};
