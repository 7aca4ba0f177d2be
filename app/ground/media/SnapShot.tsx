import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react';
import {type HostInstance, Image, StyleSheet, View} from 'react-native';
import {showOverlay} from '../kit/overlay.tsx';
import {saveToAlbum} from '../platform/album';
import {shutterSound, vibrate} from '../platform/shutter';
import {capture} from '../platform/snapshot';
import {Log} from '../shell/Log.ts';
import {PermissionUtil} from '../shell/PermissionUtil.ts';
import {useScreen} from '../shell/screen.ts';
import {colours} from '../skins/look.ts';
import {showPreview} from './Preview.tsx';

type CaptureOptions = {
  /** `ANIMATE` shows the picture for a moment, as phones do. */
  attentionType?: 'ANIMATE';
  /** The phone can be felt, or heard like a camera, when the picture has been taken. */
  isShake?: boolean;
  isMusic?: boolean;
  /** Leaves the album alone. */
  isNotSave?: boolean;
  /** Stands above and below the picture. */
  header?: ReactNode;
  footer?: ReactNode;
};

/** A picture that has come is drawn a little later. */
const DRAWN = 100;

/** Pictures of what pages show, as PNG data; nothing where none could be taken. */
export const SnapShot = {
  async snapshot(view: HostInstance, {attentionType, isShake, isMusic, isNotSave = false}: CaptureOptions = {}) {
    // An album that is closed to all apps, as on a child's phone, is refused in another way.
    const mayKeep = isNotSave || (await PermissionUtil.checkWriteStoragePermission().catch(() => false));
    if (!mayKeep) return undefined;
    const picture = await capture?.(view).catch(() => undefined);
    if (!picture) return undefined;
    try {
      if (!isNotSave) await saveToAlbum(picture);
    } catch {
      return undefined;
    }
    if (isShake) vibrate();
    if (isMusic) shutterSound();
    if (attentionType === 'ANIMATE') showPreview(picture);
    return picture;
  },

  /**
   * A picture with something above and below it, such as the app's name and a code that leads to the page:
   * `SnapShot.framed(view, {header: <SnapHead />, footer: <SnapFoot link text />})`.
   */
  async framed(view: HostInstance, {header, footer, ...options}: CaptureOptions = {}) {
    const picture = await SnapShot.snapshot(view, {isNotSave: true});
    const drawn = picture && (await drawFrame({picture, header, footer}));
    if (!drawn) {
      Log.error('截图失败！');
      return undefined;
    }
    const taken = await SnapShot.snapshot(drawn.view, options);
    drawn.close();
    return taken;
  },
};

type Framed = Pick<CaptureOptions, 'header' | 'footer'> & {picture: string};

/** Answers the frame when all of it has been drawn; nothing where the picture can't be. */
const drawFrame = (framed: Framed) =>
  new Promise<{view: HostInstance; close(): void} | undefined>(resolve => {
    const {close} = showOverlay(
      <Frame
        {...framed}
        onDrawn={view => {
          if (!view) close();
          resolve(view ? {view, close} : undefined);
        }}
      />,
      {place: 'fill', dismissible: false},
    );
  });

/** Lies beside the screen: it has to be drawn, and nobody has to see it. */
function Frame({picture, header, footer, onDrawn}: Framed & {onDrawn(view: HostInstance | null): void}) {
  const view = useRef<HostInstance>(null);
  const {width} = useScreen();
  const [height, setHeight] = useState(0);
  const measure = useEffectEvent(() =>
    Image.getSize(
      picture,
      (w, h) => setHeight((width * h) / w),
      () => onDrawn(null),
    ),
  );
  useEffect(() => void measure(), []);
  return (
    <View style={styles.beside}>
      <View ref={view as never} collapsable={false} style={[styles.frame, {width}]}>
        {header}
        {height > 0 && (
          <Image
            source={{uri: picture}}
            style={{width, height}}
            onLoad={() => setTimeout(() => onDrawn(view.current), DRAWN)}
            onError={() => onDrawn(null)}
          />
        )}
        {footer}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  beside: {position: 'absolute', top: 0, left: '100%'},
  frame: {backgroundColor: colours.ground},
});
