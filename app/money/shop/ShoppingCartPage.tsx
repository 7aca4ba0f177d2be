import {useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Stepper} from '../../ground/kit/Stepper.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {LineView} from './LineView.tsx';
import {type Line, totalOf} from './records.ts';
import {useShopChanges} from './useShopChanges.ts';

/** What the user has put aside. It follows them to every phone. */
export function ShoppingCartPage() {
  const changes = useShopChanges();
  return (
    <LoadedPage
      key={changes}
      load={async () => (await ask('v2cart', 'list')).data}
      failure="购物车没有打开，请检查网络"
      title="购物车"
    >
      {lines => <Cart held={lines} />}
    </LoadedPage>
  );
}

function Cart({held}: {held: readonly Line[]}) {
  const [lines, setLines] = useState(held);
  const [without, setWithout] = useState<ReadonlySet<number>>(() => new Set());
  const chosen = lines.filter(({goodsId, goodsStock}) => goodsStock > 0 && !without.has(goodsId));

  const tick = (goodsId: number) => {
    const next = new Set(without);
    if (!next.delete(goodsId)) next.add(goodsId);
    setWithout(next);
  };
  /** Shown at once; what the service refuses goes back. */
  const setCount = async (line: Line, count: number) => {
    const before = lines;
    setLines(
      count ? lines.map(each => (each === line ? {...line, count} : each)) : lines.filter(each => each !== line),
    );
    const asked = {goodsId: line.goodsId, quantity: count, isMore: false};
    await ask('v2cart', 'addToCart', asked, {tells: true}).catch(() => setLines(before));
  };
  const buy = () =>
    void gotoCheck('ConfirmOrderPage', undefined, {lines: chosen.map(({goodsId, count}) => ({goodsId, count}))});

  if (!lines.length) {
    return (
      <Page title="购物车">
        <EmptyState text="购物车还是空的" action="去逛逛" onPress={() => void gotoCheck('ShopHomePage')} />
      </Page>
    );
  }
  return (
    <Page
      title="购物车"
      footer={
        <Button disabled={!chosen.length} onPress={buy}>
          {chosen.length ? `去结算 ${yuanText(totalOf(chosen))}` : '选择要买的商品'}
        </Button>
      }
    >
      <Rows>
        {lines.map(line => (
          <LineView
            key={line.goodsId}
            line={line}
            left={
              <CheckBox
                aria-label={`选择${line.productName}`}
                isChecked={chosen.includes(line)}
                disabled={!line.goodsStock}
                onClick={() => tick(line.goodsId)}
              />
            }
            right={
              <Stepper
                least={0}
                most={Math.max(line.goodsStock, line.count)}
                value={line.count}
                onChange={count => void setCount(line, count)}
              />
            }
          />
        ))}
      </Rows>
    </Page>
  );
}
