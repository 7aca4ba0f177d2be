import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Press} from '../Press.tsx';
import {useBackKey} from '../useBackKey.ts';
import {ModalUtil} from './ModalUtil.ts';

type Settings = {
  /** Of the dim layer, from 0 to 1. */
  activeOpacity: number;
  /** Takes the back key's place: nothing closes, and the key also reaches the page below. */
  onRequestClose?(): void;
  onClose?(): void;
};

/** One at a time: what a later `show` says holds for the one that is open too. */
let settings: Settings = {activeOpacity: 0.5};

/** A dimmed frame around any view; a press beside the view closes it. */
export const ModalSimple = {
  show({view, activeOpacity = 0.5, ...rest}: Partial<Settings> & {view: ReactNode}) {
    settings = {activeOpacity: Math.min(1, Math.max(0, activeOpacity)), ...rest};
    const number = ModalUtil.showModal(
      <Frame opacity={settings.activeOpacity} close={() => ModalSimple.close(number)}>
        {view}
      </Frame>,
    );
    return number;
  },

  close(number?: number, onClose = settings.onClose) {
    settings.onClose = onClose;
    if (number === undefined) ModalUtil.closeLastModel();
    else ModalUtil.closeModal(number);
    onClose?.();
  },
};

function Frame({opacity, close, children}: {opacity: number; close(): void; children: ReactNode}) {
  // Listens only as long as the frame is there, whoever takes it away.
  useBackKey(() => {
    if (settings.onRequestClose) settings.onRequestClose();
    else close();
    return !settings.onRequestClose;
  });
  return (
    <View style={styles.frame} pointerEvents="box-none">
      <Press
        aria-label="关闭"
        activeOpacity={1}
        style={[styles.mask, {backgroundColor: `rgba(0, 0, 0, ${opacity})`}]}
        onPress={close}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  mask: {position: 'absolute', inset: 0},
});
