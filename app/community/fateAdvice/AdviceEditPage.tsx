/*
 * Lets a master write advice for one answer and send it, each piece with a product of the shop.
 * The page first loads what was given before and hands it to an AdviceForm, which keeps the texts,
 * the limits and the faults. The components show that form and pass every change back to it; as
 * observers they draw again when something they read in it changes. What save() answers decides
 * whether the page closes.
 */
import Plus from 'lucide-react-native/icons/plus';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Fault} from '../../ground/kit/Lacking.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {pickProduct} from '../../money/shop/index.ts';
import {AdviceForm, type Given} from './AdviceForm.ts';
import {Config} from './Config.ts';

const text = (key: string) => t(`bus.fateChangeAdvice.${key}`);

/** A master writes here what the asker can do, each time with something of the shop that goes with it. */
export function AdviceEditPage() {
  const {paiPanReplyId = 0} = usePageData<'editFateChangeAdvice'>();
  const load = async () => (await ask('fateChangeAdvice', 'getAdvices', {replyId: paiPanReplyId})).advices;
  return (
    <LoadedPage load={load} title={text('title')}>
      {advices => <Advices paiPanReplyId={paiPanReplyId} advices={advices} />}
    </LoadedPage>
  );
}

const Advices = observer(function Advices(given: Given) {
  // Made once per mount, so drawing again keeps the typed texts. Advices that arrive later as
  // props don't reach the form.
  const [form] = useState(() => new AdviceForm(given));
  const save = async () => {
    // A refusal has been told. The texts stay.
    const end = await form.save().catch(() => undefined);
    // `same` means that there was nothing new to send, and the page stays open. With undefined it
    // stays too: either the fields show a fault, or the sending failed.
    if (end === 'same') Toast.show(text('notEdit'));
    if (end !== 'saved') return;
    router.goBack();
    Toast.show(text('submitSuccess'));
  };
  const help = () =>
    void gotoCheck('usualQuestionDetail', undefined, {qId: Config.fateChangeAdvice.topicId, title: text('notice')});
  return (
    <Page
      title={text('title')}
      right={<TitleButton onPress={help}>{text('help')}</TitleButton>}
      footer={<Button onPress={save}>{text('submit')}</Button>}
    >
      {form.written.map((_, index) => (
        <Editor key={index} form={form} index={index} />
      ))}
      {form.mayAdd && (
        <Button kind="plain" icon={Plus} style={styles.add} onPress={form.add}>
          {text('another')}
        </Button>
      )}
      {form.mayDrop && (
        <Button kind="plain" style={styles.add} onPress={form.drop}>
          {text('drop')}
        </Button>
      )}
    </Page>
  );
});

const Editor = observer(function Editor({form, index}: {form: AdviceForm; index: number}) {
  // change() puts a new object in this place, so the advice is read from the form at each drawing.
  // The index stays right because advices are added and dropped only at the end.
  const {adviceContent, direction, useTime, product} = form.written[index];
  // Empty until the first try at saving, so nobody is corrected while still writing.
  const faults = form.faultsOf(index);
  // The form checks the length of the content only; direction and time of use are limited by their
  // fields' maxLength.
  const {maxAdviceContentLength, maxDirectionLength, maxUseTimeLength} = Config.fateChangeAdvice;
  const pick = () =>
    pickProduct({
      onPick(picked) {
        // The advice's own place is left out, so its present product may be picked again. If the
        // first advice has product 5, picking 5 for the second shows a message and changes
        // nothing.
        const isTaken = form.written.some((each, place) => place !== index && each.productId === picked.productId);
        // The id and the product change together: the id is what is compared and sent, the product
        // gives the name shown below.
        if (isTaken) Toast.show(text('sameProduct'));
        else form.change(index, {productId: picked.productId, product: picked});
      },
    });
  // Index 0 is labelled as the first and any other as the second, which suits the form's limit of
  // two.
  return (
    <Card style={styles.editor}>
      <Field
        multiline
        counts
        label={text(index ? 'second' : 'first')}
        placeholder={text('adviceContentTips')}
        maxLength={maxAdviceContentLength}
        value={adviceContent}
        onChangeText={written => form.change(index, {adviceContent: written})}
        error={faults.adviceContent}
      />
      <Field
        label={text('directionTitle')}
        placeholder={text('directionTips')}
        maxLength={maxDirectionLength}
        value={direction}
        onChangeText={written => form.change(index, {direction: written})}
      />
      <Field
        label={text('useTimeTitle')}
        placeholder={text('useTimeTips')}
        maxLength={maxUseTimeLength}
        value={useTime}
        onChangeText={written => form.change(index, {useTime: written})}
      />
      <View>
        <AdaptorText style={styles.label}>{text('productTitle')}</AdaptorText>
        <View style={styles.product}>
          {product && (
            <AdaptorText numberOfLines={2} style={styles.name}>
              {product.productName}
            </AdaptorText>
          )}
          <Button small kind="soft" onPress={pick}>
            {text(product ? 'changeProduct' : 'addProduct')}
          </Button>
        </View>
        <Fault>{faults.product}</Fault>
      </View>
    </Card>
  );
});

const styles = StyleSheet.create({
  add: {margin: space.margin, backgroundColor: colours.card},
  editor: {gap: 14},
  label: {fontSize: type.side, color: colours.soft},
  product: {flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 8},
  name: {flex: 1, fontSize: type.body, lineHeight: 23, color: colours.ink},
});
