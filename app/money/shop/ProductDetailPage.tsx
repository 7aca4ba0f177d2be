/*
 * Opens a product and lets the user choose a variant, put it into the cart, buy it at once or
 * share it. The outer component reads the page data and loads the details; the inner one holds a
 * single Choice that the description, the sheet and the footer all share. Adding and buying both
 * need a chosen variant and open the sheet when there is none. From there the sheet calls the same
 * two functions again, now with a choice made.
 */
import Headset from 'lucide-react-native/icons/headset';
import Share from 'lucide-react-native/icons/share';
import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {askShop, shopAddress} from './askShop.ts';
import {cart} from './cart.ts';
import {Choice} from './Choice.ts';
import {ChoiceSheet} from './ChoiceSheet.tsx';
import {showCustomerService} from './customerService.tsx';
import {ProductAbout} from './ProductAbout.tsx';
import {productPieces} from './productPieces.ts';
import {moreThan} from './productsOf.ts';
import type {Detail, Led} from './records.ts';
import {Shelf} from './Shelf.tsx';

/** One product. The choice made here is what goes into the cart. */
export function ProductDetailPage() {
  // replyId and recommendId are passed on unchanged with whatever is added or bought.
  const {productId: given = 0, replyId, recommendId} = usePageData<'ProductDetailPage'>();
  // A link brings it as text.
  const productId = Number(given);
  // The key makes React build everything below anew for another product. Without it, the choice
  // and the list of further products, which are made only once, could stay those of the previous
  // one.
  return (
    <LoadedPage
      key={productId}
      load={() => askShop('productAction', 'detail', {productId})}
      failure="商品没有打开，可能已下架"
      title="商品"
    >
      {detail => <Content detail={detail} led={{replyId, recommendId}} />}
    </LoadedPage>
  );
}

const Content = observer(function Content({detail, led}: {detail: Detail; led: Led}) {
  const {productId, productName, productLogo, productDesc, goodsList, tags} = detail.product;
  // One object for the life of this content, so closing the sheet does not lose what was chosen.
  const [choice] = useState(() => new Choice(goodsList));
  // Given the id of this product, unlike the list for users with nothing to look at.
  const [more] = useState(() => moreThan(productId));
  const isLogged = currentLogin.isLogged();
  // The cart is asked for only after a login, and again when isLogged turns true while the page is
  // open. Its count appears on the footer tile.
  useEffect(() => void (isLogged && cart.kept.load()), [isLogged]);

  // Both outcomes of the request become a boolean, so a failure does not escape as a rejection; it
  // merely leaves out the message of success.
  const add = async () => {
    const {goods, count} = choice;
    // choose is defined further down, which works because this runs at a press, when the render
    // has long finished.
    if (!goods) return choose();
    if (
      await cart.add(goods.goodsId, count, led).then(
        () => true,
        () => false,
      )
    )
      Toast.show('已加入购物车', {text: '去看看', onPress: () => void gotoCheck('ShoppingCartPage')});
  };
  // Goes straight to the confirmation with one line and leaves the cart untouched.
  const buy = () => {
    const {goods, count} = choice;
    if (!goods) return choose();
    void gotoCheck('ConfirmOrderPage', undefined, {lines: [{goodsId: goods.goodsId, count}], ...led});
  };
  // The sheet changes the shared choice directly, so add and buy read the current goods and count
  // when they are called.
  const choose = () =>
    void showSheet(<ChoiceSheet choice={choice} picture={productLogo} onAdd={() => void add()} onBuy={buy} />);

  // The first tag, if any, stands in brackets before the name: tag A and product B give 【A】B. The
  // description is the first paragraph, or undefined if there are just pictures, titles or videos.
  const share = () =>
    shareManger.showShareModal(
      {
        title: `${tags.length ? `【${tags[0].tagName}】` : ''}${productName}`,
        desc: productPieces(productDesc).find(({kind}) => kind === 'paragraph')?.content,
        webpageUrl: DomainUtil.getUrl(`/?type=4&id=${productId}`),
        thumbImage: shopAddress(productLogo),
      },
      () => Toast.show('分享成功'),
      () => Toast.show('分享失败'),
    );
  // Either the whole product is sold out or the chosen variant has none left. Before a variant is
  // chosen, useCount is undefined and not 0, so the buttons stay enabled and lead to the sheet.
  const isGone = choice.isSoldOut || choice.goods?.useCount === 0;
  return (
    <Page
      title="商品"
      scrolls={false}
      right={
        <TitleButton icon={Share} onPress={share}>
          分享
        </TitleButton>
      }
      footer={
        <Buttons>
          <Tile icon={Headset} label="客服" onPress={showCustomerService} />
          <Tile
            icon={ShoppingCart}
            label="购物车"
            count={cart.count}
            onPress={() => void gotoCheck('ShoppingCartPage')}
          />
          <Button kind="soft" disabled={isGone} style={styles.narrow} onPress={add}>
            加入购物车
          </Button>
          <Button disabled={isGone} style={styles.narrow} onPress={buy}>
            {isGone ? '已售罄' : '立即购买'}
          </Button>
        </Buttons>
      }
    >
      <Shelf list={more} head={<ProductAbout detail={detail} choice={choice} onChoose={choose} />} empty=" " />
    </Page>
  );
});

/** Four things stand in the footer, also on the narrowest phone. */
const styles = StyleSheet.create({narrow: {paddingHorizontal: 6}});
