/*
 * Draws the shop's first page as one long Shelf of all products, with everything else as its head:
 * the search bar, banners, types and groups of products. The data lives in the shared front
 * object, which is told when the page is entered and whose changes the observer follows. Head
 * turns one reply into sections, and most of them lead on to the search or list page with what
 * these need in the page data.
 */
import Search from 'lucide-react-native/icons/search';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Slides} from '../../ground/kit/Slides.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Tiles} from '../../ground/kit/Tiles.tsx';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import {front, type Home} from './front.ts';
import {openShop} from './openShop.ts';
import {ListType, type Which} from './productsOf.ts';
import {ProductTile} from './ProductTile.tsx';
import type {Product} from './records.ts';
import {Shelf} from './Shelf.tsx';
import {TypeTile} from './TypeTile.tsx';

/** The first page of the shop: what is praised, then everything. */
export const ShopFront = observer(function ShopFront() {
  // Runs once per mount. The arrow passes on the result of enter, so a function returned from it
  // would be run by React as the cleanup.
  useEffect(() => front.enter(), []);
  // Until home has arrived, and also when it has no new products, the whole Head is left out,
  // banners and types included; the list of products does not depend on it.
  const {home, products} = front;
  return (
    <Page title="商城" scrolls={false}>
      <Shelf
        list={products}
        head={home?.newRecommendProducts.length ? <Head {...home} /> : undefined}
        empty={<EmptyState text="商城还没有上架商品" action="起一卦" onPress={() => leadTo('lyQiGua')} />}
        failure="商城没有打开，请检查网络"
      />
    </Page>
  );
});

function Head({banners, hotSearch, productTypes, newRecommendProducts, productAndTypes}: Home) {
  // The starting index is drawn inside useState, so the proposed word stays put while the page
  // renders again. Without words it is 0, both slices below are empty, and the bar shows its
  // general hint.
  const words = hotSearch.map(({keyword}) => keyword);
  // Each visit proposes another one.
  const [first] = useState(() => Math.floor(Math.random() * words.length));
  // Turns the list round without losing a word: a, b, c with first = 1 becomes b, c, a. The search
  // page gets this same order, so the word shown in the bar is also its placeholder and what an
  // empty search looks for.
  const proposed = [...words.slice(first), ...words.slice(0, first)];
  // Without banners their frame is hidden by its style, while Slides itself stays mounted.
  return (
    <>
      <Press
        aria-label={proposed[0] ? `搜索商品：${proposed[0]}` : undefined}
        style={styles.search}
        onPress={() => void gotoCheck('SearchResultsPage', undefined, {hotSearch: proposed})}
      >
        <Sign icon={Search} size={18} color={colours.faint} />
        <AdaptorText style={styles.hint}>{proposed[0] ?? '搜索商品'}</AdaptorText>
      </Press>
      <View style={[styles.banners, !banners.length && styles.none]}>
        <Slides every={5}>
          {banners.map(({title, note, img, content}) => (
            <Press key={title} activeOpacity={0.9} style={styles.banner} onPress={() => void openShop(content)}>
              <Image aria-hidden source={{uri: shopAddress(img)}} style={styles.picture} />
              <View style={styles.words}>
                <AdaptorText style={styles.title}>{title}</AdaptorText>
                <AdaptorText style={styles.note}>{note}</AdaptorText>
              </View>
            </Press>
          ))}
        </Slides>
      </View>
      <Card>
        <Tiles columns={productTypes.length}>
          {productTypes.map(each => (
            <TypeTile key={each.typeId} {...each} />
          ))}
        </Tiles>
      </Card>
      <Group title="新品推荐" products={newRecommendProducts} list={{listType: ListType.NEW}} />
      {productAndTypes.map(({typeId, typeName, products}) => (
        <Group key={typeId} title={typeName} products={products} list={{productTypeId: typeId}} />
      ))}
      <View style={[styles.head, styles.all]}>
        <SectionHead
          title="全部吉品"
          more="看热销"
          onMore={() => void gotoCheck('ProductListPage', undefined, {listType: ListType.HOT, title: '热销吉品'})}
        />
      </View>
    </>
  );
}

/**
 * The selection in list is spread into the page data next to the title, and ProductListPage
 * separates the two again. A group without products draws nothing, heading included; comparing the
 * length gives false there and not a bare 0, which React Native can't render outside a text.
 */
type GroupProps = {title: string; products: readonly Product[]; list: Which};

/** A few products, with the way to all of their list. */
const Group = ({title, products, list}: GroupProps) =>
  products.length > 0 && (
    <>
      <View style={styles.head}>
        <SectionHead title={title} onMore={() => void gotoCheck('ProductListPage', undefined, {...list, title})} />
      </View>
      <View style={styles.pairs}>
        {products.map(product => (
          <ProductTile key={product.productId} product={product} note={product.tags[0]?.tagName} />
        ))}
      </View>
    </>
  );

/**
 * Shared by the banner, its picture and the box of words, which have to agree. The words are
 * centred in 132 - 20 = 112, and so keep clear of the dots.
 */
const HEIGHT = 132;
/** The room of the dots below the words. */
const DOTS = 20;

/**
 * In pairs, the gap and side paddings have to match the margins that ProductTile reckons with, so
 * that two tiles fit side by side before the row wraps. The picture is taken out of the flow and
 * drawn before the words, which therefore lie on top of it. The -2 in all replaces the 10 of head
 * only because it comes later in the style array.
 */
const styles = StyleSheet.create({
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 8,
    margin: space.margin,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: colours.card,
  },
  hint: {fontSize: type.body, color: colours.faint},
  banners: {
    marginHorizontal: space.margin,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  none: {display: 'none'},
  banner: {height: HEIGHT, justifyContent: 'flex-start'},
  // The product in the picture stands to the right of the words.
  words: {width: '64%', height: HEIGHT - DOTS, justifyContent: 'center', gap: 4, paddingLeft: 20},
  title: {fontSize: type.greeting, lineHeight: 34, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.text, lineHeight: 22, color: colours.soft},
  picture: {position: 'absolute', width: '100%', height: HEIGHT},
  head: {marginHorizontal: 16, marginTop: 16, marginBottom: 10},
  pairs: {flexDirection: 'row', flexWrap: 'wrap', gap: space.margin, paddingHorizontal: space.margin},
  // The rows below bring their own distance.
  all: {marginBottom: -2},
});
