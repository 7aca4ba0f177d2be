import {useState} from 'react';
import {Platform, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';

/** Comes first on a tab, and is seen only by who gets there with the keyboard: the tabs lie behind dozens of fields and buttons. */
export function SkipToTabs() {
  const [isReached, setReached] = useState(false);
  if (Platform.OS !== 'web') return null;
  const skip = () => document.querySelector<HTMLElement>('#tabs [aria-selected=true]')?.focus();
  return (
    <Press
      role="link"
      style={[styles.link, !isReached && styles.away]}
      onFocus={() => setReached(true)}
      onBlur={() => setReached(false)}
      onPress={skip}
    >
      <AdaptorText style={[styles.words, {color: colours.accentStrong}]}>跳到底部标签</AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({
  link: {
    position: 'absolute',
    zIndex: 2,
    top: 8,
    left: space.margin,
    paddingHorizontal: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  away: {top: -100},
  words: {fontSize: type.body},
});
