/*
 * Keeps a stored switch and its changes in step with the components that use it.
 */
import {useEffect, useState} from 'react';
import {Config} from './Config.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {get} from '../../ground/shell/storage.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    isShanceOpen: boolean;
  }
}

/** Whether the user wants the shortcuts to guided questions. The settings tell when that changes. */
export function useShanceSwitch() {
  // On until storage has answered.
  const [isOpen, setOpen] = useState(true);
  useEffect(() => {
    const changed = emitter.addListener('isShanceOpen', setOpen);
    void getShanceSwitchFromStorage().then(setOpen);
    return () => changed.remove();
  }, []);
  return isOpen;
}

export async function getShanceSwitchFromStorage() {
  // A failed read counts as nothing stored, and then the configured default holds. A stored
  // `false` is kept, as `??` passes over only null and undefined.
  const [chosen] = await get<{sanCeIsOpen: boolean}>('shanceSwitch').catch(() => []);
  return chosen?.sanCeIsOpen ?? Config.commonFunctionSwitches.sanCe.sanCeIsOpen;
}
