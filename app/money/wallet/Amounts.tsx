import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {tenthsOf, yuanText} from '../../ground/kit/money.ts';
import {Option} from '../../ground/kit/Option.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {isStore} from '../payments/index.ts';

export type Amount = {
  coins: number;
  yuan: number;
  /** The text in the field: it must never be read as something else. */
  written?: string;
};

/** One 易币 for each yuan. */
const AMOUNTS: readonly Amount[] = [20, 50, 100, 200, 500].map(coins => ({coins, yuan: coins}));
/** Phones' stores keep a part of what they take, and sell only these. */
const IN_STORES: readonly Amount[] = [
  {coins: 20, yuan: 30},
  {coins: 48, yuan: 68},
  {coins: 98, yuan: 128},
  {coins: 218, yuan: 288},
  {coins: 368, yuan: 488},
  {coins: 768, yuan: 998},
];
const MOST = 5000;

export const amountsOf = (method: string) => (isStore(method) ? IN_STORES : AMOUNTS);

/** Says what is wrong with an amount that somebody has written. */
function faultOf({coins, written}: Amount, least = 1) {
  if (written === '') return '选择金额';
  if (written !== undefined && !/^\d+(\.\d)?$/.test(written))
    return Number(written) >= 0 ? '最多一位小数' : '请输入数字';
  if (coins > MOST) return `最多 ${MOST}`;
  return coins < least ? `${least} 元起` : undefined;
}

type Props = {method: string; amount: Amount; least?: number; onChange(amount: Amount): void};

/** How many coins to buy: one of a few amounts, or any other where no store sells them. */
export const Amounts = observer(function Amounts({method, amount, least, onChange}: Props) {
  const amounts = amountsOf(method);
  const fault = faultOf(amount, least);
  const tile = {flexGrow: 1, flexBasis: FontSizeStore.fontS > 0 ? '40%' : '30%'} as const;
  const write = (text: string) => {
    const coins = Number(text) || 0;
    onChange({coins, yuan: coins, written: text});
  };
  return (
    <View role="radiogroup" aria-label={readable('充值金额', true)} style={styles.tiles}>
      {amounts.map(each => (
        <Option key={each.coins} isChosen={each === amount} style={[tile, styles.tile]} onPress={() => onChange(each)}>
          <Price coins={tenthsOf(each.coins)} />
          <AdaptorText style={styles.yuan}>{yuanText(each.yuan)}</AdaptorText>
        </Option>
      ))}
      {!isStore(method) && (
        <View style={tile}>
          <Field
            value={amount.written ?? ''}
            onChangeText={write}
            aria-label="其他金额"
            placeholder="其他"
            inputMode="decimal"
            maxLength={6}
            // Its mark would cover the last sign.
            clearable="never"
            error={amount.written ? fault : undefined}
            lacks={fault}
          />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  tiles: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8},
  // As high as the field beside them.
  tile: {alignItems: 'center', minHeight: space.row},
  yuan: {fontSize: type.side, color: colours.soft, fontVariant: ['tabular-nums']},
});
