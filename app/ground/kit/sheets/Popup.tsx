import type {ReactElement, ReactNode} from 'react';
import {BottomModalContainer} from './BottomModalContainer.tsx';

type PopupOptions = {
  position: 'bottom';
  maskBackgroundColor?: string;
  /** Drawn between the top of the screen and the content. */
  renderTop?(): ReactNode;
  duration?: number;
};

export const Popup = {
  show: (content: ReactElement, {position: _, ...options}: PopupOptions) => BottomModalContainer.show(content, options),
};
