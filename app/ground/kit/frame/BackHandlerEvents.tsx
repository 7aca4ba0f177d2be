import {useBackKey} from '../useBackKey.ts';

type Props = {onBack?(): void; onPress?(): unknown};

/** Draws nothing. While it is there, it tells of each press of the back key; a true answer of `onPress` keeps the page open. */
export function BackHandlerEvents({onBack, onPress}: Props) {
  useBackKey(() => {
    const isAnswered = onPress?.() === true;
    onBack?.();
    return isAnswered;
  });
  return null;
}
