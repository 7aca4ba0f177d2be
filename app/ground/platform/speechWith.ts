/**
 * Turns the events of a recogniser into calls on listeners. Each start hands the recogniser the
 * language set last and a fresh Hearing, which gathers the text and lets one recognition end once:
 * with a result, an error or a cancel. The listeners and the language are shared by all
 * recognitions of one speechWith, so options must be set before the start that they are meant for.
 */
export type Dialect = {language: string; accent: string};

export type SpeechListener = {
  onRecognizing(): void;
  onBusy(message: string): void;
  /** From 0 to 20. */
  onVolumeChange(volume: number): void;
  onError(code: string, message: string): void;
  onCancel(): void;
  /** At the end of each recognition, also where nothing was understood. */
  onResult(text: string): void;
};

/** What a recogniser tells. */
export type Hearing = {
  started(): void;
  volume(volume: number): void;
  heard(text: string): void;
  failed(code: string, message: string): void;
  ended(): void;
};

export type Recogniser = {
  isAvailable(): boolean;
  start(lang: string, hearing: Hearing): void | Promise<void>;
  stop(): void;
  abort(): void;
};

const locales: Record<string, string> = {
  'zh_cn mandarin': 'zh-CN',
  'zh_cn cantonese': 'yue-Hant-HK',
  'zh_tw mandarin': 'zh-TW',
};

const refusals: Record<string, string> = {
  'not-allowed': '没有麦克风权限，请在设置里允许',
  'service-not-allowed': '这台设备没有语音识别',
  'audio-capture': '听不到麦克风的声音',
  'language-not-supported': '这台设备听不懂这种语言',
  network: '语音识别要连上网络',
};

/** Turns what is said into text, with the recogniser of the phone or the browser. */
export function speechWith(recogniser: Recogniser) {
  const listeners = new Set<SpeechListener>();
  // Goes through a copy, so listeners may add or remove themselves while they are being told.
  const tell = (call: (listener: SpeechListener) => void) => [...listeners].forEach(call);
  let lang = 'zh-CN';

  /** A recognition ends once, though the recogniser may tell of a fault and of the end. */
  function hearing(): Hearing {
    let text = '';
    let isOver = false;
    // The first end wins: after "no-speech" the listeners get an empty result, and the "ended"
    // that follows tells them nothing more.
    const end = (call: (listener: SpeechListener) => void) => {
      if (!isOver) tell(call);
      isOver = true;
    };
    return {
      started: () => tell(listener => listener.onRecognizing()),
      volume: volume => tell(listener => listener.onVolumeChange(volume)),
      // Pieces are joined as they come, with no space between them.
      heard: more => void (text += more),
      ended: () => end(listener => listener.onResult(text)),
      failed(code, message) {
        // Being busy is no end: a result or an error may still follow.
        if (code === 'busy') tell(listener => listener.onBusy(''));
        else if (code === 'aborted') end(listener => listener.onCancel());
        else if (code === 'no-speech' || code === 'speech-timeout') end(listener => listener.onResult(''));
        else end(listener => listener.onError(code, refusals[code] ?? message));
      },
    };
  }

  return {
    available: recogniser.isAvailable,
    addListener: (listener: SpeechListener) => void listeners.add(listener),
    removeListener: (listener: SpeechListener) => void listeners.delete(listener),
    setOptions({language, accent}: Dialect) {
      // Pairs outside the table lose their accent: "en_us" with any accent becomes "en-us".
      lang = locales[`${language} ${accent}`] ?? language.replace('_', '-');
    },
    start: async () => recogniser.start(lang, hearing()),
    stop: recogniser.stop,
    cancel: recogniser.abort,
  };
}
