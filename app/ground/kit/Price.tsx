import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {readable} from '../shell/I18n.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {coinFigure, yuanFigure} from './money.ts';

type Props = (
  | {
      /** In tenths, as the service counts them. */
      coins: number;
      yuan?: undefined;
    }
  | {yuan: number; coins?: undefined}
) & {
  /** A movement of money: + for what came in, − for what went out. */
  signed?: boolean;
  /** Always writes the decimals, for figures that stand below one another. */
  exact?: boolean;
  /** What it cost before, struck through. */
  was?: number;
  /** One of `type`. */
  size?: number;
  /** Nobody has to look at it: it is spent, or over. */
  quiet?: boolean;
};

/** An amount in coins or in yuan; the two never mix. */
export const Price = observer(function Price({
  coins,
  yuan,
  signed = false,
  exact = signed,
  was,
  size = type.body,
  quiet = false,
}: Props) {
  const amount = coins ?? yuan;
  const figure = coins === undefined ? yuanFigure : coinFigure;
  const sign = signed ? (amount < 0 ? '−' : '+') : '';
  const isGold = coins !== undefined && !(signed && amount < 0);
  // Some write a word behind the figure, since the sign is that of their own money.
  const [before, after] = coins === undefined ? readable('¥0').split('0') : ['', ' 易币'];
  const whole = (some: number) => (coins === undefined ? `¥${figure(some)}` : `${figure(some)} 易币`);
  const small = {fontSize: size > type.side ? type.side : type.caption};
  return (
    <AdaptorText
      numberOfLines={1}
      {...(was !== undefined && {
        role: 'img',
        'aria-label': readable(`${whole(amount)}，原价 ${whole(was)}`, true),
      })}
      style={[styles.price, {fontSize: size}, isGold && styles.gold, quiet && styles.quiet]}
    >
      {was !== undefined && (
        // A longer sign stands only beside what is to be paid.
        <AdaptorText style={[styles.was, small]}>{`${before.length > 1 ? '' : before}${figure(was)}`}</AdaptorText>
      )}
      {was !== undefined && ' '}
      {sign}
      {!!before && <AdaptorText style={small}>{before}</AdaptorText>}
      {figure(amount, exact)}
      {!!after && <AdaptorText style={[styles.unit, small]}>{after}</AdaptorText>}
    </AdaptorText>
  );
});

const styles = StyleSheet.create({
  price: {fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  gold: {color: colours.gold},
  quiet: {color: colours.soft},
  unit: {fontWeight: '400'},
  was: {fontWeight: '400', color: colours.faint, textDecorationLine: 'line-through'},
});
