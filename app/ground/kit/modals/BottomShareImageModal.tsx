/*
 * Opens the share sheet at the bottom edge and draws the image in the room above it. Both parts
 * get the same props, and the component here draws the image alone.
 */
import type {ReactNode} from 'react';
import {Popup} from '../sheets/Popup.tsx';
import {Center} from '../ui/containers.tsx';
import {BottomShareModal, type ShareProps} from './BottomShareModal.tsx';

export type ShareImageProps = ShareProps & {
  /** What is shared, drawn above the sheet. */
  renderImage?: ReactNode;
  /**
   * Black at 80% opacity unless given.
   */
  maskBackgroundColor?: string;
};

export const BottomShareImageModal = ({renderImage}: ShareImageProps) => (
  <Center style={{flex: 1}}>{renderImage}</Center>
);

BottomShareImageModal.show = (props: ShareImageProps, duration = 500) =>
  Popup.show(<BottomShareModal {...props} />, {
    position: 'bottom',
    maskBackgroundColor: props.maskBackgroundColor ?? '#000000CC',
    renderTop: () => <BottomShareImageModal {...props} />,
    duration,
  });
