/*
 * Shows content as an overlay at the bottom of the screen and returns what `showOverlay` returns.
 */
import type {ReactElement} from 'react';
import {View, type ViewProps} from 'react-native';
import {showOverlay} from '../overlay.tsx';

/** A sheet that brings a head of its own. */
export const BottomModalContainer = {
  // The title names the dialog view that a style brings with it; content without a style goes in
  // unwrapped and has to name itself.
  show: (content: ReactElement, {style, title, maskClosable, beforeClose}: Options = {}) =>
    showOverlay(
      style ? (
        <View role="dialog" aria-label={title} style={style}>
          {content}
        </View>
      ) : (
        content
      ),
      {place: 'bottom', dismissible: maskClosable, onClose: beforeClose},
    ),
};

type Options = {title?: string; style?: ViewProps['style']; maskClosable?: boolean; beforeClose?(): void};
