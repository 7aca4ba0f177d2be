import {type AudioPlayer, createAudioPlayer, setAudioModeAsync} from 'expo-audio';
import {ImpactFeedbackStyle, impactAsync} from 'expo-haptics';

let player: AudioPlayer | undefined;

/** What a camera sounds like. A phone that was silenced stays silent, and music goes on. */
export function shutterSound() {
  setAudioModeAsync({playsInSilentMode: false, interruptionMode: 'mixWithOthers'}).catch(() => {});
  const sound = (player ??= createAudioPlayer(require('./sounds/shutter.wav')));
  sound.seekTo(0).then(
    () => sound.play(),
    () => {},
  );
}

export const vibrate = () => void impactAsync(ImpactFeedbackStyle.Medium).catch(() => {});
