/*
 * Shows a notice that there is nothing to look at, with further products listed below it. The
 * notice is the head of the shelf itself, so both scroll as one list, and the heading for the
 * products joins it once the first rows have arrived.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {space} from '../../ground/skins/look.ts';
import {moreThan} from './productsOf.ts';
import {Shelf} from './Shelf.tsx';

/** Things that others like, for users who have nothing to look at yet. */
export const Liked = observer(function Liked({text}: {text: string}) {
  // React calls moreThan once, without an argument, so no product is named to it. The same list
  // then serves later renders.
  const [liked] = useState(moreThan);
  return (
    <Shelf
      list={liked}
      head={
        <>
          <EmptyState text={text} />
          {liked.rows.length > 0 && (
            <View style={styles.head}>
              <SectionHead title="更多吉品推荐" onMore={() => void gotoCheck('ProductListPage')} />
            </View>
          )}
        </>
      }
      empty={<></>}
    />
  );
});

const styles = StyleSheet.create({head: {marginHorizontal: space.padding, marginBottom: -2}});
