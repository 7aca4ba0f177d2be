import {type ComponentType, type ReactNode, useState} from 'react';
import {Platform, ScrollView, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {BottomModalContainer} from '../../../ground/kit/sheets/BottomModalContainer.tsx';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {Navbar, type NavbarProps} from './Navbar.tsx';
import {StatusBarUtil} from './StatusBarUtil.ts';

/** What all forms of this folder take, whether they stand in a sheet or in a page. */
export type PopupProps = {
  navbarHide?: boolean;
  /** Laid over the form's own title bar; `leftOnBack` also takes the place of closing the sheet. */
  navbarProps?: NavbarProps;
  /** Closes the sheet that the form stands in. */
  close?(): void;
  onSuccess?(): void;
  /** Takes the failure's text, which the form shows otherwise. */
  onError?(text: string): void;
};

/** Opens a form as a sheet from the bottom edge. `beforeClose` runs whoever closes it. */
export function showPopup<Props extends PopupProps>(
  Form: ComponentType<Props>,
  props: Props,
  maskClosable = true,
  beforeClose?: () => void,
) {
  const modal = BottomModalContainer.show(<Form {...props} close={() => void modal.close()} />, {
    maskClosable,
    beforeClose,
    style: styles.sheet,
  });
}

/** Where a form's outcome goes: its failure stands above the button until the next attempt. */
export function useOutcome({navbarProps, close, onSuccess, onError}: PopupProps) {
  const [failure, setFailure] = useState('');
  return {
    failure,
    onSuccess: onSuccess ?? navbarProps?.leftOnBack ?? close,
    onError: onError ?? setFailure,
    attempt: (send: () => unknown) => () => {
      setFailure('');
      void send();
    },
  };
}

type FrameProps = Pick<PopupProps, 'navbarHide' | 'navbarProps' | 'close'> & {
  title: string;
  /** Why the form has come. */
  reason?: string;
  /** Why the last attempt failed. */
  failure: string;
  /** The form's button, which stands right below the failure. */
  button: ReactNode;
  children: ReactNode;
};

export function Popup(props: FrameProps) {
  const {navbarHide = false, navbarProps, close, title, reason, failure, button, children} = props;
  const {top, bottom} = useSafeAreaInsets();
  const isFull = Platform.OS === 'ios' && !navbarHide;
  return (
    <View style={[styles.form, isFull && {paddingTop: top}]}>
      {!navbarHide && <Navbar title={title} leftOnBack={close} {...navbarProps} />}
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          styles.content,
          {paddingBottom: space.padding + Math.max(bottom, StatusBarUtil.getBottomSpace())},
        ]}
      >
        {reason !== undefined && <AdaptorText style={styles.reason}>{reason}</AdaptorText>}
        {children}
        <View style={styles.end}>
          {failure !== '' && (
            <AdaptorText role="alert" style={styles.failure}>
              {failure}
            </AdaptorText>
          )}
          {button}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    // There the keyboard comes and goes with every field, and a sheet of its own height would jump each time.
    height: Platform.OS === 'ios' ? '100%' : undefined,
    borderTopLeftRadius: space.radius,
    borderTopRightRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  form: {flexShrink: 1},
  content: {paddingHorizontal: 25},
  reason: {fontSize: type.side, lineHeight: 19, color: colours.soft, textAlign: 'center', marginBottom: 6},
  end: {gap: 10, marginTop: 19},
  failure: {fontSize: type.side, lineHeight: 19, color: colours.red, textAlign: 'center'},
});
