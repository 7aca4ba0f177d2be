import type {ReactNode} from 'react';
import {View, type ViewStyle} from 'react-native';
import {type OverlayHandle, showOverlay} from '../overlay.tsx';

type Options = {
  view: ReactNode;
  viewSize: Pick<ViewStyle, 'width' | 'height'>;
  /** The edge that it comes from; without one it stands in the middle. */
  location?: 'bottom' | 'right';
  onClose?(): void;
};

const open: {index: number; overlay: OverlayHandle}[] = [];
let next = 0;

/** A view of a given size over the dimmed page; a press beside it or the back key closes it. */
export const SizedModal = {
  show({view, viewSize, location, onClose}: Options) {
    const index = next++;
    const overlay = showOverlay(<View style={[{alignSelf: 'center'}, viewSize]}>{view}</View>, {
      place: location ?? 'center',
      onClose() {
        open.splice(
          open.findIndex(entry => entry.index === index),
          1,
        );
        onClose?.();
      },
    });
    open.push({index, overlay});
    return index;
  },

  /** Without an index the one on top. */
  close(index?: number) {
    const entry = index === undefined ? open.at(-1) : open.find(candidate => candidate.index === index);
    entry?.overlay.close();
  },
};
