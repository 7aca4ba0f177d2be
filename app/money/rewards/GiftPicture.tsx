import {useEffect, useState} from 'react';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {ask} from '../../ground/network/ask.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';

let icons: Promise<ReadonlyMap<string, string>> | undefined;

/** By the names of gifts, which is all that is told of one that somebody has given. */
const iconsByName = () =>
  (icons ??= ask('giftReward', 'loadListV2').then(
    ({giftArray}) => new Map(giftArray.map(({prop}) => [prop.name, prop.icon])),
  ));

/** The picture of a gift, as soon as it is known. */
export function GiftPicture({name, size}: {name: string; size: number}) {
  const [icon, setIcon] = useState<string>();
  useEffect(() => {
    let isWanted = true;
    iconsByName().then(
      known => isWanted && setIcon(known.get(name)),
      // The next gift asks again.
      () => void (icons = undefined),
    );
    return () => void (isWanted = false);
  }, [name]);
  return icon ? <PictureView source={{uri: DomainUtil.getImgUrl(icon)}} style={{width: size, height: size}} /> : null;
}
