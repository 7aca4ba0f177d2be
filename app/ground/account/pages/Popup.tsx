import type {ComponentType, ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Sheet, showSheet} from '../../kit/Sheet.tsx';
import {colours, type} from '../../skins/look.ts';

/** What all forms of this folder take, whether they stand in a sheet or in a page. */
export type PopupProps = {
  /** In a page, which has its own title bar. */
  navbarHide?: boolean;
  title?: string;
  /** Closes the sheet that the form stands in. */
  close?(): void;
  onSuccess?(): void;
  /** Takes the failure's text, which the form shows otherwise. */
  onError?(text: string): void;
};

type Options = {
  /** False keeps the sheet open when somebody presses beside it. */
  maskClosable?: boolean;
  /** Runs however it is closed. */
  onClose?(): void;
};

/** Opens a form as a sheet from the bottom edge. */
export function showPopup<Props extends PopupProps>(
  Form: ComponentType<Props>,
  props: Props,
  {maskClosable = true, onClose}: Options = {},
) {
  const sheet = showSheet(<Form {...props} close={() => sheet.close()} />, {
    dismissible: maskClosable || 'byKey',
    onClose,
  });
}

type FrameProps = Pick<PopupProps, 'navbarHide'> & {
  title: string;
  /** Why the form has come. */
  reason?: string;
  children: ReactNode;
};

export function Popup({navbarHide = false, title, reason, children}: FrameProps) {
  const content = (
    <>
      {reason !== undefined && <AdaptorText style={styles.reason}>{reason}</AdaptorText>}
      {children}
    </>
  );
  return navbarHide ? <View style={styles.page}>{content}</View> : <Sheet title={title}>{content}</Sheet>;
}

const styles = StyleSheet.create({
  page: {gap: 12},
  reason: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
