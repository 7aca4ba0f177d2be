/*
 * Offers advice on a result page and shows it on a sheet together with goods from the shop.
 * favourableFor decides whether there is anything to offer and returns a word whose press opens
 * the sheet, or undefined. Advice then shows the almanac's facts, which are already at hand, and
 * asks the shop for goods that match the same zhi. The closing note stands below, whether or not
 * any goods are found.
 */
import {StyleSheet, View} from 'react-native';
import {type Favourable, favourableTo} from '../../../almanac/liuyao/favourable.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import type {Word} from '../../ground/kit/Words.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {askShop} from './askShop.ts';
import {Config} from './Config.ts';
import {ProductTile} from './ProductTile.tsx';

/**
 * Sets both which facts the sheet shows and in which order. The keys are checked against
 * Favourable, but a fact added there doesn't appear until it gets a pair here; resolve has a
 * paragraph of its own instead.
 */
const NAMES: [keyof Favourable, string][] = [
  ['favorableDirection', '方位'],
  ['favorableColor', '颜色'],
  ['favorableNumber', '数字'],
  ['favorableFiveLines', '五行'],
  ['favorableZodiac', '生肖'],
  ['favorableFood', '饮食'],
  ['favorableIndustry', '行业'],
];

/** What goes well with the matter of a chart, and things of the shop that suit it, for its owner. */
export function favourableFor(page: ResultPageHandler): Word | undefined {
  // Only the first one counts, even if the chart has several. The defaults keep zhi a string where
  // the chart has none.
  const [zhi = ''] = page.data.gaiLiangZhis ?? [];
  const favourable = favourableTo(zhi);
  // All three are needed: the setting must allow it, the chart must be the user's own and the
  // almanac must have an entry. Otherwise the caller gets undefined and has no word to show.
  if (!Config.shop.resultPageShow || !page.isOwner || !favourable) return undefined;
  // The sheet gets the values found now, so it shows the advice that belongs to this word even if
  // the page's data changes before the press.
  return {text: '趋吉参考', onPress: () => showSheet(<Advice zhi={zhi} favourable={favourable} />)};
}

/**
 * Only the goods wait for the network, so the advice can be read meanwhile. An empty list leaves
 * out the heading and its link to the shop as well. Each way out to the shop goes through
 * overlay.close, so the sheet doesn't stay open over the page it leads to.
 */
function Advice({zhi, favourable}: {zhi: string; favourable: Favourable}) {
  const overlay = useOverlay();
  return (
    <Sheet title="趋吉参考" choices flush={false}>
      <AdaptorText style={styles.resolve}>
        所问之事落在{zhi}。{favourable.resolve}
      </AdaptorText>
      <View style={styles.facts}>
        {NAMES.map(([key, name]) => (
          <View key={key} style={styles.fact}>
            <AdaptorText style={styles.name}>{name}</AdaptorText>
            <AdaptorText style={styles.value}>{favourable[key]}</AdaptorText>
          </View>
        ))}
      </View>
      <Loaded load={async () => (await askShop('productAction', 'listForChart', {zhi})).products}>
        {products =>
          products.length > 0 && (
            <>
              <SectionHead
                title="合用之物"
                more="去商城"
                onMore={() => overlay.close(() => void gotoCheck('ShopHomePage'))}
              />
              <View style={styles.goods}>
                {products.map(product => (
                  <ProductTile
                    key={product.productId}
                    product={product}
                    note={product.tags[0]?.tagName}
                    onPress={() =>
                      overlay.close(
                        () => void gotoCheck('ProductDetailPage', undefined, {productId: product.productId}),
                      )
                    }
                  />
                ))}
              </View>
            </>
          )
        }
      </Loaded>
      <AdaptorText style={styles.note}>以上是历书里的民俗说法，图个心安，不必强求。</AdaptorText>
    </Sheet>
  );
}

/**
 * The value takes the rest of its row, so a long one wraps beside its name and not beneath it.
 */
const styles = StyleSheet.create({
  resolve: {fontSize: type.body, lineHeight: 26, color: colours.ink},
  facts: {gap: 4, marginBottom: 4},
  fact: {flexDirection: 'row', gap: 16},
  name: {fontSize: type.text, lineHeight: 28, color: colours.soft},
  value: {flex: 1, fontSize: type.text, lineHeight: 28, color: colours.ink},
  // The tiles are as far from the edges as on a page, so they have the same width.
  goods: {flexDirection: 'row', flexWrap: 'wrap', gap: space.margin, marginHorizontal: space.margin - space.padding},
  note: {fontSize: type.side, lineHeight: 20, color: colours.faint},
});
