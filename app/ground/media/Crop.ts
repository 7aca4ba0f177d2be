import {makeAutoObservable} from 'mobx';

type Size = {width: number; height: number};

const NEAREST = 4;
const between = (least: number, value: number, most: number) => Math.min(most, Math.max(least, value));

/** Which part of a picture lies in a frame. The picture can be moved and enlarged, and always fills the frame. */
export class Crop {
  zoom = 1;
  /** Points that the picture's middle lies beside the frame's. */
  x = 0;
  y = 0;
  private readonly picture: Size;
  private readonly frame: Size;

  constructor(picture: Size, frame: Size) {
    this.picture = picture;
    this.frame = frame;
    makeAutoObservable<this, 'picture' | 'frame'>(this, {picture: false, frame: false});
  }

  /** Points for each pixel of the picture. */
  private get scale() {
    const {picture, frame} = this;
    return Math.max(frame.width / picture.width, frame.height / picture.height) * this.zoom;
  }

  /** How large the picture is drawn. */
  get size(): Size {
    return {width: this.picture.width * this.scale, height: this.picture.height * this.scale};
  }

  /** The part in the frame, in pixels of the picture. */
  get part() {
    const {picture, frame, scale} = this;
    const [width, height] = [frame.width / scale, frame.height / scale];
    const left = (picture.width - width) / 2 - this.x / scale;
    const top = (picture.height - height) / 2 - this.y / scale;
    return {left, top, width, height};
  }

  moveTo(x: number, y: number) {
    const [free, below] = [(this.size.width - this.frame.width) / 2, (this.size.height - this.frame.height) / 2];
    this.x = between(-free, x, free);
    this.y = between(-below, y, below);
  }

  /** The middle of the picture stays there. */
  enlargeTo(zoom: number) {
    const before = this.zoom;
    this.zoom = between(1, zoom, NEAREST);
    this.moveTo((this.x * this.zoom) / before, (this.y * this.zoom) / before);
  }
}
