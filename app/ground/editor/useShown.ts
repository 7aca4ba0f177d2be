import {useEffect, useState} from 'react';
import {DomainUtil} from '../network/DomainUtil.ts';
import {keptFiles} from '../platform/keptFiles';
import {isKept} from './keptPictures.ts';

/** The address at which a picture can be shown, if there is one: those of drafts lie on the device. */
export function useShown(address: string) {
  const [shown, show] = useState<{address: string; source: string | undefined}>();
  useEffect(() => {
    if (!isKept(address)) return;
    let isGone = false;
    void keptFiles.shown(address).then(
      source => isGone || show({address, source}),
      () => {},
    );
    return () => void (isGone = true);
  }, [address]);
  if (!isKept(address)) return address ? DomainUtil.getImgUrl(address) : undefined;
  return shown?.address === address ? shown.source : undefined;
}
