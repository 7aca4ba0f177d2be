/*
 * Joins the phone's recogniser to speechWith. Its events go through one set of listeners to
 * `current`, the hearing of the latest start.
 */
import {ExpoSpeechRecognitionModule as recogniser} from 'expo-speech-recognition';
import {type Hearing, speechWith} from './speechWith.ts';

/** The recogniser's volume goes from -2 to 10, ours to 20; below 0 nobody would hear it. */
const LOUDER = 2;

let current: Hearing | undefined;

function listen() {
  recogniser.addListener('start', () => current?.started());
  // A value of 7.3 becomes 15, and -2 becomes 0.
  recogniser.addListener('volumechange', ({value}) => current?.volume(Math.max(0, Math.round(value * LOUDER))));
  recogniser.addListener('result', ({isFinal, results}) => {
    if (isFinal) current?.heard(results[0]?.transcript ?? '');
  });
  recogniser.addListener('error', ({error, message}) => current?.failed(error, message));
  recogniser.addListener('end', () => current?.ended());
}

export const speech = speechWith({
  isAvailable: () => recogniser.isRecognitionAvailable(),
  async start(lang, hearing) {
    // `current` is never emptied, so this happens at the first start alone. A second set of
    // listeners would add every text twice.
    if (!current) listen();
    current = hearing;
    const {granted} = await recogniser.requestPermissionsAsync();
    // Without leave the recogniser isn't started, so the hearing learns of its end here.
    if (!granted) return hearing.failed('not-allowed', '');
    recogniser.start({lang, volumeChangeEventOptions: {enabled: true, intervalMillis: 150}});
  },
  stop: () => recogniser.stop(),
  abort: () => recogniser.abort(),
});

export const tellsVolume = true;
