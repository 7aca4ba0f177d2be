/*
 * Shows the tags of a product as links that wrap onto further lines. A press opens the product
 * list narrowed to that tag, with the tag's name as its title. The look is kept apart in TagMark,
 * which knows nothing of presses.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {Tag} from './records.ts';

/** What a product is praised for. Each leads to all that have it. */
export const Tags = ({tags}: {tags: readonly Tag[]}) => (
  <View style={styles.tags}>
    {tags.map(({tagId, tagName}) => (
      <Press
        key={tagId}
        role="link"
        reach={8}
        onPress={() => void gotoCheck('ProductListPage', undefined, {tagId, title: tagName})}
      >
        <TagMark name={tagName} />
      </Press>
    ))}
  </View>
);

/**
 * Can be used alone where a tag should be seen but lead nowhere.
 */
export const TagMark = ({name}: {name: string}) => (
  <AdaptorText
    numberOfLines={1}
    style={[styles.tag, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}
  >
    {name}
  </AdaptorText>
);

/**
 * The tag hides its overflow because iOS would otherwise paint a text's background past its
 * rounded corners.
 */
const styles = StyleSheet.create({
  tags: {...inFront, flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  tag: {
    paddingHorizontal: 6,
    borderRadius: 4,
    fontSize: type.caption,
    lineHeight: 18,
    fontWeight: '600',
    overflow: 'hidden',
  },
});
