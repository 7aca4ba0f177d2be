import {observer} from 'mobx-react-lite';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {readable} from '../../shell/I18n.ts';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import type {PagedList} from '../PagedList.ts';
import {Press} from '../Press.tsx';

/** Below the last row: that more is coming, that nothing more will, or how to ask for it again. It never changes its height. */
export const ListFoot = observer(function ListFoot({list}: {list: PagedList<any>}) {
  if (!list.rows.length) return null;
  const {state} = list;
  return (
    <View style={styles.foot}>
      {state === 'failed' ? (
        <Press style={styles.again} onPress={() => void list.more()}>
          <AdaptorText style={[styles.text, {color: colours.accentStrong}]}>没有加载出来，点按重试</AdaptorText>
        </Press>
      ) : state === 'end' ? (
        <AdaptorText style={styles.text}>到底了</AdaptorText>
      ) : (
        <ActivityIndicator aria-label={readable('加载中', true)} size="small" color={colours.faint} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  foot: {height: 60, alignItems: 'center', justifyContent: 'center'},
  again: {paddingHorizontal: 20},
  text: {fontSize: type.side, color: colours.faint},
});
