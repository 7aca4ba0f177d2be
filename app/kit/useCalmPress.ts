import {useState} from 'react';

const DOUBLE_PRESS = 400;

/** For the area beside a sheet or dialog: the second half of the double press that has opened it doesn't close it again. */
export function useCalmPress(press: (() => void) | undefined) {
  const [calmFrom] = useState(() => performance.now() + DOUBLE_PRESS);
  return press && (() => void (performance.now() >= calmFrom && press()));
}
