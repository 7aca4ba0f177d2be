/*
 * Draws one recommended product with the master's title and reason, and below them the shop's name
 * for it, its state and its clicks. A single state text is worked out from several fields; it is
 * both shown and used to decide whether the row can be pressed. Unless the caller replaces the
 * press, it records the click and opens the product together with the id of the recommendation.
 */
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {FoldedText} from '../../ground/kit/FoldedText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import type {Recommended} from './records.ts';

/**
 * Keyed by examineStatus. A code without an entry gives undefined, so that the check of status
 * gets its turn; OUT belongs to that other field.
 */
const states: Record<number, string> = {1: '审核中', 2: '未通过'};
/** Taken down by its master. */
export const OUT = 3;

type Props = {
  goods: Recommended;
  isOwn: boolean;
  /**
   * Gives the reason in a FoldedText of five lines and adds the way of use if it is not empty.
   * Otherwise the reason is cut after two lines.
   */
  whole?: boolean;
  /** In place of the way to the shop. */
  onPress?(): void;
};

/** Something that a master recommends, in their own words. The order that it leads to earns them a share. */
export function RecommendedRow({goods, isOwn, whole, onPress}: Props) {
  const {
    id,
    goodsId: productId,
    goodsInfo,
    recommendReason,
    useWay,
    examineStatus,
    status,
    product,
    clicks,
    isPaused,
  } = goods;
  // The order decides which text wins when several apply: a pause hides the rest, and
  // examineStatus 2 together with status 3 reads 未通过, not 已下架. Undefined means that nothing stands
  // in the way of opening the product.
  const state = isPaused ? '暂停展示' : (states[examineStatus] ?? (status === OUT ? '已下架' : undefined));
  const open = () => {
    logEvent('homeUserGoods', '橱窗商品点击');
    // Owners opening their own goods are not counted. The request is not awaited and its failure
    // is ignored, so the way to the shop never waits for it.
    if (!isOwn) ask('masterRecommendGoods', 'insertClickRecord', {id}).catch(() => {});
    // The id of the recommendation has to travel along with that of the product, which by itself
    // does not tell whose recommendation led there.
    void gotoCheck('ProductDetailPage', undefined, {productId, recommendId: id});
  };
  // A state blocks only the way to the shop. With an onPress from the caller the row can be
  // pressed in any state, also when paused or taken down.
  return (
    <Press style={styles.row} disabled={!onPress && Boolean(state)} onPress={onPress ?? open}>
      <Image aria-hidden source={{uri: shopAddress(product.productLogo)}} style={styles.picture} />
      <View style={styles.texts}>
        <AdaptorText byPeople style={styles.title}>
          {goodsInfo}
        </AdaptorText>
        {whole ? (
          <FoldedText text={recommendReason} lines={5} perLine={16} />
        ) : (
          <AdaptorText byPeople numberOfLines={2} style={styles.reason}>
            {recommendReason}
          </AdaptorText>
        )}
        {whole && useWay !== '' && (
          <AdaptorText style={styles.reason}>
            用法：<AdaptorText byPeople>{useWay}</AdaptorText>
          </AdaptorText>
        )}
        <AdaptorText numberOfLines={1} style={styles.name}>
          {product.productName}
          {state && <AdaptorText style={styles.state}>{` · ${state}`}</AdaptorText>}
          {clicks > 0 && <AdaptorText style={styles.name}>{` · ${clicks} 次点开`}</AdaptorText>}
        </AdaptorText>
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'flex-start',
    gap: 12,
    paddingHorizontal: space.padding,
    paddingVertical: 12,
  },
  picture: {width: 64, height: 64, borderRadius: 8, backgroundColor: colours.ground},
  texts: {flex: 1, gap: 2},
  title: {fontSize: type.body, lineHeight: 22, fontWeight: '500', color: colours.ink},
  reason: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  name: {fontSize: type.side, lineHeight: 20, color: colours.faint},
  state: {color: colours.red},
});
