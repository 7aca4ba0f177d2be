/*
 * Draws a bar with a centred title and a back arrow at the left. It navigates nowhere by itself: a
 * press calls leftOnBack, and the caller decides what going back means.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {PlainButton} from '../../../ground/kit/press/PlainButton.tsx';
import {colours, type} from '../../../ground/skins/look.ts';

/**
 * Both may be missing; the bar still keeps its height and its arrow.
 */
export type NavbarProps = {title?: string; leftOnBack?(): void};

/** Heads the pages and sheets on which people log in. */
export function Navbar({title, leftOnBack}: NavbarProps) {
  return (
    <View style={styles.bar}>
      <AdaptorText role="heading" numberOfLines={1} style={styles.title}>
        {title}
      </AdaptorText>
      <PlainButton frequencyEnable aria-label="返回" style={styles.back} onPress={leftOnBack}>
        <Sign icon={ArrowLeft} size={20} color={colours.ink} />
      </PlainButton>
    </View>
  );
}

/**
 * The title leaves 60 free on both sides, the width of the button, though only the left has one.
 * So it stays centred and does not run beneath the arrow.
 */
const styles = StyleSheet.create({
  bar: {height: 52, justifyContent: 'center'},
  title: {marginHorizontal: 60, fontSize: type.bar, fontWeight: '500', color: colours.ink, textAlign: 'center'},
  back: {position: 'absolute', left: 0, width: 60, height: 52, alignItems: 'center', justifyContent: 'center'},
});
