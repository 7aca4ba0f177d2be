import type {ComponentType, ReactNode} from 'react';
import {Platform, ScrollView, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {BottomModalContainer} from '../../kit/sheets/BottomModalContainer.tsx';
import {colours, space, type} from '../../skins/look.ts';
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

/** Opens a form as a sheet from the bottom edge. */
export function showPopup<Props extends PopupProps>(Form: ComponentType<Props>, props: Props, maskClosable = true) {
  const modal = BottomModalContainer.show(<Form {...props} close={() => void modal.close()} />, {
    maskClosable,
    style: styles.sheet,
  });
}

type FrameProps = {
  title: string;
  navbarHide?: boolean;
  navbarProps?: NavbarProps;
  leftOnBack?(): void;
  /** Why the last attempt failed. */
  failure?: string;
  /** The form's button, which stands right below the failure. */
  button: ReactNode;
  children: ReactNode;
};

export function Popup({title, navbarHide = false, navbarProps, leftOnBack, failure, button, children}: FrameProps) {
  const {top, bottom} = useSafeAreaInsets();
  const isFull = Platform.OS === 'ios' && !navbarHide;
  return (
    <View style={[styles.form, isFull && {paddingTop: top}]}>
      {!navbarHide && <Navbar title={title} leftOnBack={leftOnBack} {...navbarProps} />}
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          styles.content,
          {paddingBottom: space.padding + Math.max(bottom, StatusBarUtil.getBottomSpace())},
        ]}
      >
        {children}
        <View style={styles.end}>
          {!!failure && (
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
  end: {gap: 10, marginTop: 19},
  failure: {fontSize: type.side, lineHeight: 19, color: colours.red, textAlign: 'center'},
});
