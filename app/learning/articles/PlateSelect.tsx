import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {Plate} from './ArticleContributionSecondPageVm.ts';

type Props = {
  plates: readonly Plate[];
  gid: number;
  forumId: number;
  onGroup(gid: number): void;
  onForum(forumId: number): void;
};

/** A group of the circle, and below it one of its forums. */
export function PlateSelect({plates, gid, forumId, onGroup, onForum}: Props) {
  const forums = plates.find(({id}) => id === gid)?.forums ?? [];
  return (
    <>
      <View role="radiogroup" aria-label={readable('板块', true)} style={styles.groups}>
        {plates.map(({id, title}) => {
          const on = id === gid;
          return (
            <Press key={id} role="radio" aria-checked={on} style={styles.group} onPress={() => onGroup(id)}>
              <AdaptorText style={[styles.name, on && {fontWeight: '600', color: colours.accentStrong}]}>
                {title}
              </AdaptorText>
              {on && <View style={[styles.line, {backgroundColor: colours.accentStrong}]} />}
            </Press>
          );
        })}
      </View>
      <Chips
        names={forums.map(({name}) => name)}
        chosen={forums.findIndex(({id}) => id === forumId)}
        onChoose={index => onForum(forums[index].id)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  groups: {flexDirection: 'row', gap: 24, marginBottom: 8},
  group: {minHeight: space.touch},
  name: {fontSize: type.body, color: colours.soft},
  line: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 3, borderRadius: 1.5},
});
