import {useEffect, useRef, useState} from 'react';
import {Press, type PressProps} from './Press.tsx';

type Props = PressProps & {
  /** Milliseconds until it takes the next press. */
  delayTime?: number;
};

/** The app's guard against doing something twice: after a press it rests for a while. */
export function AutoLockButton({delayTime = 1000, onPress, ...rest}: Props) {
  const [isLocked, setLocked] = useState(false);
  const release = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(release.current), []);
  const press: PressProps['onPress'] = event => {
    setLocked(true);
    release.current = setTimeout(() => setLocked(false), delayTime);
    onPress?.(event);
  };
  return <Press {...rest} resting={isLocked} onPress={press} />;
}
