import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useAnnounced} from '../../ground/kit/useAnnounced.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {Thread} from './Thread.ts';

type Props = {
  thread: Thread;
  /** The reader is further down than the answers begin. */
  isPast: boolean;
  children: string;
};

/** Leads to the answers. It stands below what is being read, and never lies over it. */
export function WayOn({thread, isPast, children}: Props) {
  useAnnounced(children);
  const {bottom} = useSafeAreaInsets();
  const color = colours.accentStrong;
  // While masters answer, their asker has nothing to do at the foot of the page.
  const isLast = thread.isAsker && thread.viewer.isOffering;
  return (
    <Press
      style={[styles.way, {backgroundColor: colours.accentSoft, paddingBottom: isLast ? bottom : 0}]}
      onPress={thread.leadToHead}
    >
      <AdaptorText style={[styles.text, {color}]}>{children}</AdaptorText>
      <Sign icon={isPast ? ArrowUp : ArrowDown} size={16} color={color} />
    </Press>
  );
}

const styles = StyleSheet.create({
  way: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6},
  text: {fontSize: type.text, fontWeight: '600'},
});
