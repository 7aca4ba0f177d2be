import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake';
import {useEffect, useId} from 'react';

/** The screen stays on while the calling view is shown. Browsers may refuse, such as to save power. */
export function useKeepAwake() {
  const tag = useId();
  useEffect(() => {
    const asked = activateKeepAwakeAsync(tag).then(
      () => true,
      () => false,
    );
    return () => void asked.then(isOn => (isOn ? deactivateKeepAwake(tag) : undefined)).catch(() => {});
  }, [tag]);
}
