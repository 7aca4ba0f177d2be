/*
 * Loads a film in a player without a view, takes one still from it and saves that as a JPEG file,
 * returned with the film's length.
 */
import {ImageManipulator, SaveFormat} from 'expo-image-manipulator';
import {createVideoPlayer} from 'expo-video';
import type {PickedMedia} from './picker';

const WIDTH = 1280;
const PATIENCE = 15_000;

export async function frameOf(address: string, at: number): Promise<{picture: PickedMedia; duration: number}> {
  const player = createVideoPlayer(address);
  try {
    await new Promise<void>((resolve, reject) => {
      // Once the promise has settled, this late rejection changes nothing.
      setTimeout(() => reject(new Error('The film does not begin')), PATIENCE);
      player.addListener('statusChange', ({status, error}) => {
        if (status === 'readyToPlay') resolve();
        if (status === 'error') reject(new Error(error?.message));
      });
    });
    const {duration} = player;
    // Half the length is the latest place: asked for second 10 of a 6-second film, it takes second
    // 3.
    const [still] = await player.generateThumbnailsAsync(Math.min(at, duration / 2), {maxWidth: WIDTH});
    const drawn = await ImageManipulator.manipulate(still).renderAsync();
    const {uri: path} = await drawn.saveAsync({compress: 0.85, format: SaveFormat.JPEG});
    return {picture: {path, mime: 'image/jpeg', name: 'frame.jpg'}, duration: duration * 1000};
  } finally {
    // A player made by `createVideoPlayer` isn't freed with a component, so failures must pass
    // here too.
    player.release();
  }
}
