/*
 * Lays topics out as wrapping rows of TopicButtons, four to a row, or three when words are spelled
 * out and the font is enlarged. A press starts askAbout for that topic, and a failure there is
 * dropped silently.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View, type ViewStyle} from 'react-native';
import {askAbout, type Kind, kinds} from '../asking/index.ts';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {TopicButton} from './TopicButton.tsx';

type Props = {
  /** A topic that stands elsewhere on the page. */
  without?: number;
  /**
   * Names serve as keys and must differ. without is compared with type1Id alone, so it also
   * removes topics that have a type2Id under it.
   */
  topics?: readonly Kind[];
  style?: ViewStyle;
};

/** Things that people ask about. */
export const TopicGrid = observer(({without, topics = kinds, style}: Props) => (
  <View style={[styles.grid, style]}>
    {topics
      .filter(({type1Id}) => type1Id !== without)
      .map(kind => (
        <TopicButton
          key={kind.name}
          type1Id={kind.type2Id ?? kind.type1Id}
          title={kind.name}
          // Large words would break within.
          width={spellsSigns() && FontSizeStore.fontS > 0 ? `${100 / 3}%` : '25%'}
          onPress={() => void askAbout(kind).catch(() => {})}
        />
      ))}
  </View>
));

/**
 * The widths are shares of a row, so flexWrap is what starts the next one.
 */
const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    margin: space.margin,
    borderRadius: space.radius,
    paddingVertical: 12,
    backgroundColor: colours.card,
  },
});
