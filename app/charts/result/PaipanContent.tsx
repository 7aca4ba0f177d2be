import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {FoldData} from './card/ChartBody.tsx';
import {FoldGuaxiang} from './card/FoldGuaxiang.tsx';

type Props = {
  data: FoldData;
  /** While the post is being written: takes the chart out of it. */
  removeItem?(data: FoldData): void;
  /** How many charts this one stands for. */
  showMore?: number;
};

/** A chart in a post: folded until somebody wants to read it. */
export const PaipanContent = ({data, removeItem, showMore = 1}: Props) => (
  <View style={styles.block}>
    <FoldGuaxiang data={data} />
    {(removeItem || showMore > 1) && (
      <View style={styles.foot}>
        <AdaptorText style={styles.more}>{showMore > 1 ? `还有 ${showMore - 1} 个排盘` : ''}</AdaptorText>
        {removeItem && (
          <Button small kind="plain" onPress={() => removeItem(data)}>
            移除
          </Button>
        )}
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  block: {marginBottom: space.margin},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingTop: 6},
  more: {fontSize: type.side, color: colours.soft},
});
