import {type AudioPlayer, createAudioPlayer, setAudioModeAsync} from 'expo-audio';
import {ImpactFeedbackStyle, impactAsync} from 'expo-haptics';

/** Each coin has a player of its own: they land faster than one sound ends. */
const players: AudioPlayer[] = [];

/** Gets the sound ready, so that the first coin is heard when it lands. */
export function prepareClink(coins: number) {
  if (players.length) return;
  // Music goes on, and a phone that was silenced stays silent.
  setAudioModeAsync({playsInSilentMode: false, interruptionMode: 'mixWithOthers'}).catch(() => {});
  for (let coin = 0; coin < coins; coin++) players.push(createAudioPlayer(require('./sounds/clink.wav')));
}

/** A coin lands: it is heard and felt. */
export function clink(coin: number) {
  impactAsync(ImpactFeedbackStyle.Light).catch(() => {});
  const player = players[coin];
  if (!player) return;
  player.volume = 0.6;
  player.seekTo(0).then(
    () => player.play(),
    () => {},
  );
}
