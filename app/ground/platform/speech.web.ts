/*
 * Joins the browser's recogniser to speechWith. Each start makes a new recogniser bound to its own
 * hearing, so a late event of an earlier one can't reach the newer hearing; stop and abort act on
 * the latest.
 */
import {speechWith} from './speechWith.ts';

type Heard = Event & {results: ArrayLike<ArrayLike<{transcript: string}> & {isFinal: boolean}>; resultIndex: number};
type Fault = Event & {error: string; message: string};
type BrowserRecogniser = EventTarget & {lang: string; start(): void; stop(): void; abort(): void};
type Browser = {[name in 'SpeechRecognition' | 'webkitSpeechRecognition']?: new () => BrowserRecogniser};

/**
 * Some browsers know it only under the prefixed name.
 */
const kind = () => {
  const browser = globalThis as Browser;
  return browser.SpeechRecognition ?? browser.webkitSpeechRecognition;
};

let current: BrowserRecogniser | undefined;

export const speech = speechWith({
  isAvailable: () => kind() !== undefined,
  start(lang, hearing) {
    const Recogniser = kind();
    if (!Recogniser) return hearing.failed('service-not-allowed', '');
    current = new Recogniser();
    current.lang = lang;
    current.addEventListener('start', hearing.started);
    current.addEventListener('end', hearing.ended);
    current.addEventListener('error', event => {
      const {error, message} = event as Fault;
      hearing.failed(error, message);
    });
    current.addEventListener('result', event => {
      const {results, resultIndex} = event as Heard;
      // The list holds all results since the start, and `resultIndex` is the first that changed.
      // Those before it were heard already and would be added twice.
      const words = Array.from(results).slice(resultIndex);
      words.filter(({isFinal}) => isFinal).forEach(word => hearing.heard(word[0].transcript));
    });
    current.start();
  },
  stop: () => current?.stop(),
  abort: () => current?.abort(),
});

/** Browsers keep to themselves how loud somebody speaks. */
export const tellsVolume = false;
