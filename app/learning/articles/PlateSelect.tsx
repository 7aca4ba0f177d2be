/*
 * Lets somebody pick a group and one of its forums, with both choices held by the parent. The
 * controls report positions, which are turned back into ids here, so names may repeat without
 * harm.
 */
import {StyleSheet, View} from 'react-native';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import type {Plate} from './ArticleForm.ts';

type Props = {
  plates: readonly Plate[];
  gid: number;
  forumId: number;
  onGroup(gid: number): void;
  onForum(forumId: number): void;
};

/** A group of the circle, and below it one of its forums. What can't leave its group shows that alone. */
export function PlateSelect({plates, gid, forumId, onGroup, onForum}: Props) {
  // A gid that is in no plate gives an empty row of chips, and findIndex then yields -1, so no
  // segment counts as chosen.
  const forums = plates.find(({id}) => id === gid)?.forums ?? [];
  return (
    <>
      {plates.length > 1 && (
        <View style={styles.groups}>
          <Segments
            names={plates.map(({title}) => title)}
            chosen={plates.findIndex(({id}) => id === gid)}
            onChoose={index => onGroup(plates[index].id)}
          />
        </View>
      )}
      <Chips
        names={forums.map(({name}) => name)}
        chosen={forums.findIndex(({id}) => id === forumId)}
        onChoose={index => onForum(forums[index].id)}
      />
    </>
  );
}

const styles = StyleSheet.create({groups: {alignItems: 'flex-start', marginBottom: 8}});
