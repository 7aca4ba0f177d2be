import {contentOf} from './contentOf.ts';
import type {PickedMedia} from './picker';

/** Wide enough for the whole width of a phone. */
const WIDTH = 1280;
/** Some browsers never say that they can't play a film. */
const PATIENCE = 15_000;

/** A picture of a film, `at` so many seconds, and how long the film is. Fails where the browser can't play it. */
export function frameOf(address: string, at: number): Promise<{picture: PickedMedia; duration: number}> {
  const film = document.createElement('video');
  const told = (event: string) =>
    new Promise<void>((resolve, reject) => {
      film.addEventListener(event, () => resolve(), {once: true});
      film.addEventListener('error', () => reject(new Error('The browser cannot play this film')), {once: true});
      setTimeout(() => reject(new Error('The film does not begin')), PATIENCE);
    });
  const draw = async () => {
    Object.assign(film, {muted: true, playsInline: true, preload: 'auto', src: address});
    await told('loadeddata');
    const place = Math.min(at, film.duration / 2);
    const isThere = told('seeked');
    film.currentTime = place;
    await isThere;
    const scale = Math.min(1, WIDTH / film.videoWidth);
    const canvas = Object.assign(document.createElement('canvas'), {
      width: Math.round(film.videoWidth * scale),
      height: Math.round(film.videoHeight * scale),
    });
    canvas.getContext('2d')!.drawImage(film, 0, 0, canvas.width, canvas.height);
    const content = await contentOf(canvas, 0.85);
    const picture = {path: URL.createObjectURL(content), mime: 'image/jpeg', name: 'frame.jpg', size: content.size};
    return {picture, duration: film.duration * 1000};
  };
  return draw().finally(() => film.removeAttribute('src'));
}
