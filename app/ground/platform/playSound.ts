import {type AudioPlayer, type AudioSource, createAudioPlayer, setAudioModeAsync} from 'expo-audio';

const players = new Map<AudioSource, AudioPlayer>();

/** A short sound of the app. A phone that was silenced stays silent, and music goes on. */
export function playSound(source: AudioSource) {
  setAudioModeAsync({playsInSilentMode: false, interruptionMode: 'mixWithOthers'}).catch(() => {});
  const player = players.get(source) ?? createAudioPlayer(source);
  players.set(source, player);
  player.seekTo(0).then(
    () => player.play(),
    () => {},
  );
}
