import {useEffect, useState} from 'react';
import {Keyboard, Platform} from 'react-native';
import {AsrController} from '../dictation/index.ts';

/** The place for speaking instead of typing: it replaces the keyboard, and is as high. */
export function useSpeaking(isOffered: boolean) {
  const [languages, setLanguages] = useState<ReturnType<typeof AsrController.languages>>();
  const [place, setPlace] = useState<{height: number}>();
  useEffect(() => {
    if (!isOffered) return;
    void AsrController.loadConfig().then(() => AsrController.available() && setLanguages(AsrController.languages()));
  }, [isOffered]);
  return {
    languages,
    place,
    open() {
      setPlace({height: keyboardHeight()});
      Keyboard.dismiss();
    },
    close: () => setPlace(undefined),
  };
}

/** Browsers keep it to themselves. */
const keyboardHeight = () => (Platform.OS === 'web' ? 0 : (Keyboard.metrics()?.height ?? 0));
