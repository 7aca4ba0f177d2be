/*
 * Draws the top row of a picker, styled by the caller. The close button acts on the modal that
 * `useModal` finds, so no handler is passed in.
 */
import {View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {PlainButton} from '../press/PlainButton.tsx';
import {Icon} from '../ui/Icon.tsx';
import {IconSource} from '../ui/IconSource.tsx';
import {useModal} from '../overlays/KitModal.tsx';
import type {Sheet} from '../ui/theme.ts';

/** What is to be chosen, and a mark that closes the picker without a choice. */
export function PickerHeader({title, styles}: {title?: string; styles: Sheet<'box' | 'title' | 'close'>}) {
  const modal = useModal();
  // Without a title the text has no heading role, which would announce an empty heading.
  return (
    <View style={styles.box}>
      <AdaptorText role={title ? 'heading' : undefined} style={styles.title}>
        {title}
      </AdaptorText>
      <PlainButton aria-label="关闭" style={closeArea} onPress={modal.close}>
        <Icon source={IconSource.close} style={styles.close} />
      </PlainButton>
    </View>
  );
}

/**
 * The press area stays 44 by 44 however small the icon's style is.
 */
const closeArea = {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'} as const;
