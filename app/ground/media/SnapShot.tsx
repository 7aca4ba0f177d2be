import {type ReactNode, useEffect, useRef} from 'react';
import {type HostInstance, Image, StyleSheet, View} from 'react-native';
import {showOverlay} from '../kit/overlay.tsx';
import {saveToAlbum} from '../platform/album';
import {capture} from '../platform/snapshot';
import {Log} from '../shell/Log.ts';
import {PermissionUtil} from '../shell/PermissionUtil.ts';
import {useScreen} from '../shell/screen.ts';
import {colours} from '../skins/look.ts';

export const ATTENTIONTYPE = {NONE: 'NONE', TOAST: 'TOAST'} as const;

export type CaptureOptions = {
  attentionType?: keyof typeof ATTENTIONTYPE;
  /** Leaves the album alone. */
  isNotSave?: boolean;
  /** Stands above and below the picture. */
  header?: ReactNode;
  footer?: ReactNode;
};

/** What pictures of a page need to be drawn. */
const DRAWN = 250;

let last: string | undefined;

/** Pictures of what pages show, as PNG data; nothing where none could be taken. */
export const SnapShot = {
  ATTENTIONTYPE,
  getLastSnapshot: () => last,

  async snapshot(view: HostInstance, {attentionType, isNotSave = false}: CaptureOptions = {}) {
    if (!isNotSave && !(await PermissionUtil.checkWriteStoragePermission())) return undefined;
    const picture = await capture?.(view).catch(() => undefined);
    if (!picture) return undefined;
    try {
      if (!isNotSave) await saveToAlbum(picture);
    } catch {
      return undefined;
    }
    last = picture;
    if (attentionType === 'TOAST') Log.warn('截图已保存到相册！');
    return picture;
  },

  /** With something above and below it, such as the app's name and a code that leads to the page. */
  async framed(view: HostInstance, {header, footer, ...options}: CaptureOptions = {}) {
    const picture = await SnapShot.snapshot(view, {isNotSave: true});
    const size = picture && (await sizeOf(picture));
    if (!size) {
      Log.error('截图失败！');
      return undefined;
    }
    return new Promise<string | undefined>(resolve => {
      const frame = showOverlay(
        <Frame
          {...{picture, size, header, footer}}
          onDrawn={drawn =>
            void SnapShot.snapshot(drawn, options).then(taken => {
              frame.close();
              resolve(taken);
            })
          }
        />,
        {place: 'fill', dismissible: false},
      );
    });
  },
};

const sizeOf = (picture: string) =>
  new Promise<{width: number; height: number} | undefined>(resolve =>
    Image.getSize(
      picture,
      (width, height) => resolve({width, height}),
      () => resolve(undefined),
    ),
  );

type FrameProps = Pick<CaptureOptions, 'header' | 'footer'> & {
  picture: string;
  size: {width: number; height: number};
  onDrawn(view: HostInstance): void;
};

/** Lies beside the screen: it has to be drawn, and nobody has to see it. */
function Frame({picture, size, header, footer, onDrawn}: FrameProps) {
  const view = useRef<HostInstance>(null);
  const {width} = useScreen();
  useEffect(() => {
    const timer = setTimeout(() => view.current && onDrawn(view.current), DRAWN);
    return () => clearTimeout(timer);
  }, [onDrawn]);
  return (
    <View style={styles.beside}>
      <View ref={view as never} collapsable={false} style={[styles.frame, {width}]}>
        {header}
        <Image source={{uri: picture}} style={{width, height: (width * size.height) / size.width}} />
        {footer}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  beside: {position: 'absolute', top: 0, left: '100%'},
  frame: {backgroundColor: colours.card},
});
