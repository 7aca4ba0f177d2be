import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import type {PagedList} from './PagedList.ts';
import {Press} from './Press.tsx';

/** Asks for the next page of a list that stands among other things, so that nobody comes to its end by scrolling. */
export const MoreRows = observer(function MoreRows({list}: {list: PagedList<any>}) {
  const {state, refreshing} = list;
  if (state === 'end' || refreshing) return null;
  return (
    <Press style={styles.more} disabled={state === 'loading'} onPress={() => void list.more()}>
      <AdaptorText style={[styles.words, {color: colours.accentStrong}]}>
        {state === 'failed' ? '没有加载出来，再试一次' : '加载更多'}
      </AdaptorText>
    </Press>
  );
});

const styles = StyleSheet.create({more: {alignItems: 'center'}, words: {fontSize: type.text}});
