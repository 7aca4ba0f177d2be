/*
 * Lays out the stars of a chart with their branches in wrapping cells, the first few when closed
 * and the whole list when open. It keeps no state of its own: the caller holds isOpen and changes
 * it in onPress, which then brings the new value back as a prop. Each star's name is its key, so a
 * name may stand only once in the list.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import type {LyGuaxiang} from '../../../../almanac/liuyao/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {spellsSigns} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';

/** One row of the list: the stars that most readers look for. */
const FIRST = 4;

type Props = {
  shensha: LyGuaxiang['shensha'];
  isOpen: boolean;
  /** Opens and closes the list; without it there is nothing to press. */
  onPress?(): void;
};

export const Shensha = observer(function Shensha({shensha, isOpen, onPress}: Props) {
  // Four cells of 25% fill one row; spelled signs take 50% each, so the same four stand in two
  // rows. A list of four or fewer has no switch, even with onPress.
  return (
    <View style={[styles.list, onPress && styles.besideSwitch]}>
      {(isOpen ? shensha : shensha.slice(0, FIRST)).map(({shenshaName, shenZhi}) => (
        <View key={shenshaName} style={spellsSigns() ? styles.wide : styles.cell}>
          <AdaptorText numberOfLines={1} style={styles.name}>
            {shenshaName} <AdaptorText style={styles.branch}>{shenZhi}</AdaptorText>
          </AdaptorText>
        </View>
      ))}
      {onPress && shensha.length > FIRST && (
        <Press
          aria-label={isOpen ? '收起神煞' : '全部神煞'}
          aria-expanded={isOpen}
          reach={8}
          style={styles.switch}
          onPress={onPress}
        >
          <Sign icon={isOpen ? ChevronUp : ChevronDown} size={16} color={colours.faint} />
        </Press>
      )}
    </View>
  );
});

/**
 * The switch stands outside the wrapping cells: the padding of 24 keeps them clear of its 16
 * points and leaves 8 between.
 */
const styles = StyleSheet.create({
  list: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    // The signs below the first line need their room.
    marginTop: 6,
    paddingTop: 10,
    rowGap: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  besideSwitch: {paddingRight: 24},
  cell: {width: '25%'},
  wide: {width: '50%'},
  name: {fontSize: type.caption, color: colours.faint},
  branch: {fontSize: type.caption, color: colours.ink, fontWeight: '500'},
  switch: {position: 'absolute', top: 10, right: 0},
});
