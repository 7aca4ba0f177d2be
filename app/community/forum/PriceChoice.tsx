import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {Terms} from './Terms.ts';

const PAID = 5000;
/** In tenths of a coin. */
const PRICES = [0, 10, 30, 60, 100];

type Props = {
  terms: Terms;
  /** The part that only buyers read. Without it they pay for the whole text. */
  paid?: {text: string; onChange(text: string): void};
  /** The part that everybody reads of a text that is sold whole. */
  taste: string;
  /** Leaves room for the keyboard. */
  oneLine?: boolean;
};

/** What it costs to read something, and which part of it. */
export const PriceChoice = observer(function PriceChoice({terms, paid, taste, oneLine}: Props) {
  return (
    <View>
      <View style={oneLine && styles.strip}>
        <Chips
          oneLine={oneLine}
          names={PRICES.map(price => (price ? coinText(price) : '免费'))}
          chosen={PRICES.indexOf(terms.price)}
          onChoose={index => terms.setPrice(PRICES[index])}
        />
      </View>
      {terms.price > 0 && (
        <>
          {paid && (
            <Input
              multiline
              value={paid.text}
              onChangeText={paid.onChange}
              placeholder="付费后才能读的部分，可以不写"
              aria-label="付费内容"
              maxLength={PAID}
              style={styles.paid}
            />
          )}
          <AdaptorText style={styles.note}>
            {paid?.text.trim() ? '上面的正文大家都能读，这一段付费后才看得到' : taste}
          </AdaptorText>
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  // It scrolls from edge to edge, and begins in line with the text.
  strip: {marginHorizontal: -space.margin},
  paid: {
    minHeight: 84,
    marginTop: 10,
    padding: 12,
    borderRadius: 10,
    lineHeight: 24,
    textAlignVertical: 'top',
    backgroundColor: colours.ground,
  },
  note: {marginTop: 10, fontSize: type.side, color: colours.faint},
});
