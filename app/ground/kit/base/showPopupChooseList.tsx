/*
 * Opens a modal with one pressable row for each choice, as high as its rows need but never above
 * 80% of the screen. A press gives the choice's callback and the closing of the modal to
 * `runThenClose`.
 */
import {FlatList, StyleSheet, View} from 'react-native';
import {getScreenHeight} from '../../shell/screen.ts';
import {colours} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {runThenClose} from '../Confirm.tsx';
import {GradientPress} from '../press/GradientPress.tsx';
import {SizedModal} from '../overlays/SizedModal.tsx';

/**
 * The row style and the height of the modal both use this, so they can't drift apart.
 */
const ROW = 49.1;
const LINE = 0.8;

export type Choice = {title: string; desc?: string; callback(): void};

/**
 * Three choices need 3 × 49.9 = 149.7, so the modal is 150 high. On a screen of 800 the limit is
 * 640, which 13 choices (649) exceed.
 */
export function showPopupChooseList(chooseList: readonly Choice[]) {
  // `onChosen` reads `index` only when a row is pressed, after `show` has returned it.
  const index = SizedModal.show({
    // A list that the screen can't hold scrolls.
    viewSize: {
      width: '100%',
      height: Math.min(Math.ceil(chooseList.length * (ROW + LINE)), Math.floor(getScreenHeight() * 0.8)),
    },
    view: <PopupChooseList chooseList={chooseList} onChosen={() => SizedModal.close(index)} />,
  });
}

export function PopupChooseList({chooseList, onChosen}: {chooseList: readonly Choice[]; onChosen(): void}) {
  return (
    <FlatList
      style={styles.panel}
      showsVerticalScrollIndicator={false}
      data={chooseList}
      keyExtractor={(_, index) => String(index)}
      ItemSeparatorComponent={Line}
      renderItem={({item: {title, desc, callback}}) => (
        <GradientPress style={styles.row} onPress={() => runThenClose(callback, onChosen)}>
          <AdaptorText style={styles.title}>{title}</AdaptorText>
          {!!desc && <AdaptorText style={styles.desc}>{desc}</AdaptorText>}
        </GradientPress>
      )}
    />
  );
}

const Line = () => <View style={styles.line} />;

const styles = StyleSheet.create({
  panel: {width: '100%', borderRadius: 4, backgroundColor: colours.card},
  row: {height: ROW, flexDirection: 'row', gap: 6},
  line: {height: LINE, backgroundColor: '#DDD'},
  title: {fontSize: 14, color: '#333', textAlign: 'center'},
  desc: {fontSize: 12, color: '#666'},
});
