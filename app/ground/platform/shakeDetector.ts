/** Above the pull of the earth, in multiples of it. Walking stays below. */
const STRONG = 0.9;
const READINGS = 3;
const WINDOW = 600;
/** One shaking of the hand is one shake, however long its echo. */
const REST = 800;

/** Tells from the readings of an accelerometer, in multiples of the earth's pull, when the phone has been shaken. */
export function shakeDetector(onShake: () => void) {
  let strong: number[] = [];
  let restUntil = 0;
  return (x: number, y: number, z: number, time: number) => {
    if (time < restUntil || Math.abs(Math.hypot(x, y, z) - 1) < STRONG) return;
    strong = [...strong.filter(earlier => time - earlier < WINDOW), time];
    if (strong.length < READINGS) return;
    strong = [];
    restUntil = time + REST;
    onShake();
  };
}
