/*
 * Lets a buyer settle kind, model and number on a Choice that the caller owns, then hands over to
 * onAdd or onBuy. The sheet holds no state of its own: each press changes the Choice, and the
 * observer draws the result. The Choice itself fills in a lone model and keeps the number within
 * stock, so the sheet only has to name what is still missing.
 */
import {observer} from 'mobx-react-lite';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Sheet} from '../../ground/kit/Sheet.tsx';
import {Stepper} from '../../ground/kit/Stepper.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import type {Choice} from './Choice.ts';
import {ChoicePrice} from './ChoicePrice.tsx';

/**
 * Below this stock, the number left is shown beside the count: 9 is announced, 10 isn't.
 */
const FEW = 10;

type Props = {choice: Choice; picture: string; onAdd(): void; onBuy(): void};

/** The kind, the model and the number are chosen here. */
export const ChoiceSheet = observer(function ChoiceSheet({choice, picture, onAdd, onBuy}: Props) {
  const overlay = useOverlay();
  // Reading these during the render is what subscribes the sheet to them. Until goods is found,
  // stock is the sum over all variants, so the figure drops once a choice is complete.
  const {goods, desc, model, descs, models, stock, count} = choice;
  // Kind comes before model, so one thing is asked at a time. With neither chosen it says 请选择规格,
  // with the kind chosen 请选择型号, and with both it is empty and the button can say 立即购买.
  const missing = desc === undefined ? '请选择规格' : model === undefined ? '请选择型号' : '';
  // Waits for a complete choice, since before that the stock isn't that of one thing.
  const isGone = !missing && stock === 0;
  // Marks what is sold out but keeps order and length, because onChoose gets an index and looks it
  // up in the unmarked names. The mark therefore never reaches the Choice. hasDesc and hasModel
  // are arrow fields, so they can be passed without losing their this.
  const named = (names: readonly string[], has: (name: string) => boolean) =>
    names.map(name => (has(name) ? name : `${name}（售罄）`));
  return (
    <Sheet title="选择规格" choices flush={false}>
      <View style={styles.head}>
        <Image aria-hidden source={{uri: shopAddress(choice.picture ?? picture)}} style={styles.picture} />
        <View style={styles.texts}>
          <ChoicePrice choice={choice} />
          <AdaptorText style={styles.note}>{isGone ? '已售罄' : `库存 ${stock} 件`}</AdaptorText>
          <AdaptorText style={styles.note}>{choice.text ? `已选 ${choice.text}` : missing}</AdaptorText>
        </View>
      </View>
      <AdaptorText style={styles.label}>规格</AdaptorText>
      <Lacking words={desc === undefined && '请选择规格'}>
        <Chips
          label="规格"
          names={named(descs, choice.hasDesc)}
          chosen={descs.indexOf(desc ?? '')}
          onChoose={index => choice.chooseDesc(descs[index])}
        />
      </Lacking>
      {models.length > 1 && (
        <>
          <AdaptorText style={styles.label}>型号</AdaptorText>
          <Lacking words={model === undefined && '请选择型号'}>
            <Chips
              label="型号"
              names={named(models, choice.hasModel)}
              chosen={models.indexOf(model ?? '')}
              onChoose={index => choice.chooseModel(models[index])}
            />
          </Lacking>
        </>
      )}
      <View style={styles.count}>
        <AdaptorText style={styles.label}>
          {goods && stock > 0 && stock < FEW ? `数量（只剩 ${stock} 件）` : '数量'}
        </AdaptorText>
        <Stepper value={count} most={Math.max(1, stock)} onChange={next => choice.setCount(next)} />
      </View>
      <Buttons>
        <Button kind="soft" disabled={isGone} sends onPress={() => overlay.close(onAdd)}>
          加入购物车
        </Button>
        <Button disabled={isGone} sends onPress={() => overlay.close(onBuy)}>
          {missing || (isGone ? '已售罄' : '立即购买')}
        </Button>
      </Buttons>
    </Sheet>
  );
});

const styles = StyleSheet.create({
  head: {flexDirection: 'row', gap: 12},
  picture: {width: 96, height: 96, borderRadius: 8, backgroundColor: colours.ground},
  texts: {flex: 1, justifyContent: 'center', gap: 4},
  note: {fontSize: type.side, color: colours.soft},
  label: {fontSize: type.text, fontWeight: '600', color: colours.ink},
  count: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginVertical: 4},
});
