/*
 * Lets a master write or change one advice for an answer and recommend a product with it. The
 * sheet works on a draft in its own state: the fields and the picker merge their changes into it,
 * and nothing reaches the answer before saving. On success the list that the service returns
 * replaces the one on the answer, and the sheet closes; on failure it stays open with the draft.
 */
import {runInAction} from 'mobx';
import {useState} from 'react';
import {View} from 'react-native';
import {BottomListPicker} from '../../ground/kit/BottomListPicker.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import type {FateChangeAdvice, MasterReply} from './records.ts';

const text = (key: string, values?: object) => t(`bus.question.fateAdvice.${key}`, {...values});

/**
 * The draft for a new advice. It goes out with id 0, and a productId of 0 means that no product is
 * recommended.
 */
const EMPTY: FateChangeAdvice = {id: 0, adviceContent: '', direction: '', useTime: '', productId: 0, createTime: 0};
const ALL = 100;

type Props = {answer: MasterReply; held?: FateChangeAdvice};

/** For a new advice, or one that has been given. */
export const showFateAdviceSheet = (answer: MasterReply, held?: FateChangeAdvice) =>
  showSheet(<FateAdviceSheet answer={answer} held={held} />);

/** Where a master writes what the asker can do, with something of the shop if it helps. */
function FateAdviceSheet({answer, held = EMPTY}: Props) {
  // held only gives the first value. Changes make new objects, so neither the advice passed in nor
  // the shared EMPTY is altered by typing.
  const [advice, setAdvice] = useState(held);
  const overlay = useOverlay();
  // Merging into the latest draft, not the one from the last render, keeps two changes in quick
  // succession from undoing each other.
  const change = (changed: Partial<FateChangeAdvice>) => setAdvice(written => ({...written, ...changed}));

  async function pick() {
    const asked = {productTypeId: 0, limit: ALL};
    // A failure becomes undefined, and pick then ends without opening the picker, so the product
    // chosen before stays.
    const reply = await ask('productAction', 'listByListType', asked, {busy: true}).catch(() => undefined);
    if (!reply) return;
    const products = reply.data.products.map(product => ({text: product.productName, product}));
    // The entry for no product comes first, which shifts the others by one. The third product has
    // index 2 and is active at 3; if none matches, findIndex gives -1 and the sum is 0, the entry
    // for none.
    BottomListPicker.show({
      title: text('product'),
      data: [{text: text('noProduct'), product: undefined}, ...products],
      activeIndex: products.findIndex(({product}) => product.productId === advice.productId) + 1,
      // Both fields have to change together: the row shows the name from product, while save sends
      // only productId.
      onPicker: ({product}) => change({product, productId: product?.productId ?? 0}),
    });
  }

  async function save() {
    // The product itself and createTime stay behind; the service gets the product by its id.
    const {id, productId, adviceContent, direction, useTime} = advice;
    // The service takes a list as a JSON string, so even a single advice is wrapped in an array.
    const written = JSON.stringify([{id, productId, adviceContent, direction, useTime}]);
    const asked = {replyId: answer.id, advice: written};
    const saved = await ask('fateChangeAdvice', 'save', asked, {busy: true}).catch(() => undefined);
    // The request has said why. The text stays.
    if (!saved) return;
    // The whole list is replaced, not just the advice that was edited, so the answer holds what
    // the service returned.
    runInAction(() => (answer.fateChangeAdvices = saved.advices));
    overlay.close(() => Toast.show(text('saved')));
  }

  return (
    <Sheet title={text('title')} action={text('send')} disabled={!advice.adviceContent.trim()} onAction={save}>
      <Field
        autoFocus
        multiline
        counts
        label={text('content')}
        maxLength={500}
        value={advice.adviceContent}
        onChangeText={adviceContent => change({adviceContent})}
        placeholder={text('placeholder')}
      />
      <Field
        label={text('direction')}
        maxLength={20}
        value={advice.direction}
        onChangeText={direction => change({direction})}
        placeholder={text('directionHint')}
      />
      <Field
        label={text('useTime')}
        maxLength={30}
        value={advice.useTime}
        onChangeText={useTime => change({useTime})}
        placeholder={text('useTimeHint')}
      />
      <View style={{marginHorizontal: -16}}>
        <Row
          title={text('product')}
          value={advice.product?.productName ?? text('noProduct')}
          onPress={() => void pick()}
        />
      </View>
    </Sheet>
  );
}
