/*
 * Lists what is in the cart and lets the user tick lines, change counts, remove things and go on
 * to the order. The page holds no state of its own: its parts observe the cart store and send each
 * change back through tick, tickAll and setCount. Lines chooses between the empty page and the
 * list, CartLine handles one line, and Sum adds up the chosen ones in the footer.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Stepper} from '../../ground/kit/Stepper.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {cart} from './cart.ts';
import {KeptPage} from './KeptPage.tsx';
import {Liked} from './Liked.tsx';
import {LineView} from './LineView.tsx';
import {freightOf, type Line, totalOf} from './records.ts';

/**
 * Up to this stock a line warns that little is left. For larger counts the limit rises to count -
 * 1, so a count above the stock is always explained: with 8 in the cart, a stock of 7 still warns,
 * a stock of 8 doesn't.
 */
const FEW = 5;

/** What the user has put aside. */
export const ShoppingCartPage = () => (
  <KeptPage kept={cart.kept} title="购物车" failure="购物车没有打开，请检查网络">
    {() => <Lines />}
  </KeptPage>
);

const Lines = observer(function Lines() {
  const {lines} = cart;
  // Goes by all lines, not by the chosen ones, so a cart with nothing but sold-out things still
  // shows them and they can be deleted.
  if (!lines.length) return <Empty />;
  return (
    <Page title="购物车" footer={<Sum />}>
      <Rows>
        {lines.map(line => (
          <SwipeRow
            key={line.cart_goods_id}
            acts={[{text: '删除', danger: true, onPress: () => void cart.setCount(line, 0)}]}
          >
            <CartLine line={line} />
          </SwipeRow>
        ))}
      </Rows>
    </Page>
  );
});

const Empty = () => (
  <Page title="购物车" scrolls={false}>
    <Liked text="购物车空空的，快去开启幸运生活吧！" />
  </Page>
);

/** One press too many must not lose what was chosen. */
async function remove(line: Line) {
  // Asked only when the stepper reaches 0. The delete button behind a swipe takes two deliberate
  // steps already and removes the line directly.
  const question = {title: '从购物车删除？', content: line.productName, action: '删除', danger: true};
  if (await confirm(question)) await cart.setCount(line, 0);
}

/**
 * The line must be the very object that cart.lines holds, because both the tick and setCount
 * compare by identity. Ticks survive a change of count all the same, since the cart remembers them
 * by cart_goods_id. The stepper's upper end is the larger of stock and count, so that a count of 6
 * can still be shown when 3 are left; the next press down then gives min(5, 3) = 3. Without stock
 * the box is disabled and a note replaces the stepper.
 */
const CartLine = observer(function CartLine({line}: {line: Line}) {
  const {productName, goodsStock, count} = line;
  return (
    <LineView
      line={line}
      warning={goodsStock > 0 && goodsStock <= Math.max(FEW, count - 1) ? `仅剩 ${goodsStock} 件` : undefined}
      left={
        <CheckBox
          aria-label={`选择${productName}`}
          isChecked={cart.chosen.includes(line)}
          disabled={!goodsStock}
          style={styles.tick}
          onClick={() => cart.tick(line)}
        />
      }
      right={
        goodsStock ? (
          <Stepper
            least={0}
            most={Math.max(goodsStock, count)}
            value={count}
            // Others may have bought some: one press less leads to what there is.
            onChange={next => void (next ? cart.setCount(line, Math.min(next, goodsStock)) : remove(line))}
          />
        ) : (
          <AdaptorText style={styles.note}>缺货</AdaptorText>
        )
      }
    />
  );
});

/**
 * Price, freight and order all start from the same chosen lines, so what is sold out or unticked
 * counts in none of them.
 */
const Sum = observer(function Sum() {
  const {chosen, isWhole} = cart;
  const freight = freightOf(chosen);
  // Hands over ids and counts only, no prices or names, as they are at the moment of the press.
  const buy = () =>
    void gotoCheck('ConfirmOrderPage', undefined, {
      lines: chosen.map(({goodsId, count, cart_goods_id}) => ({goodsId, count, cart_goods_id})),
    });
  return (
    <View style={styles.sum}>
      <CheckBox rightText="全选" isChecked={isWhole} disabled={!cart.stocked.length} onClick={() => cart.tickAll()} />
      <View style={styles.total}>
        <View style={styles.line}>
          <AdaptorText style={styles.note}>合计 </AdaptorText>
          <Price yuan={totalOf(chosen)} size={type.title} />
        </View>
        {freight > 0 && <AdaptorText style={styles.note}>另加运费 {yuanText(freight)}</AdaptorText>}
      </View>
      <Button missing={!chosen.length && '请选择商品'} style={styles.buy} onPress={buy}>
        去结算
      </Button>
    </View>
  );
});

const styles = StyleSheet.create({
  // As wide as a finger, from the edge of the card on.
  tick: {marginLeft: -space.padding, paddingLeft: space.padding},
  // Where they don't stand side by side, the button has a line of its own, and fills it.
  sum: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, paddingLeft: 16},
  total: {flexGrow: 100, alignItems: 'flex-end'},
  line: {flexDirection: 'row', alignItems: 'baseline'},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft, textAlign: 'right'},
  buy: {flexGrow: 1, minWidth: 104},
});
