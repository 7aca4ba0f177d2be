/*
 * Collects grade, text and pictures for one bought item and sends them as a comment. The pictures
 * go up first, because the comment is saved with their file ids. Once it has been saved, the draft
 * is dropped, the caller is told and the sheet closes with thanks. If a step fails, the sheet
 * stays open with what was entered.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Sheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {askShop} from './askShop.ts';
import type {Item} from './records.ts';
import {Stars} from './Stars.tsx';

/**
 * Indexed by grade, from 1 to 5; the first entry fills place 0.
 */
const words = ['', '很不满意', '不满意', '一般', '满意', '很满意'];

/** Buyers say here what they think of what has come. An unsent text waits for the next time. */
export function CommentSheet({item, onSent}: {item: Item; onSent(): void}) {
  const {saleId, productName} = item;
  const [grade, setGrade] = useState(5);
  // Kept under the saleId, so each bought item has its own draft. Grade and pictures aren't part
  // of it: a reopened sheet starts again at 5 with an empty list.
  const [text, write, sent] = useDraft('productComment', saleId);
  const [pictures] = useState(() => new MediaList());
  const overlay = useOverlay();

  async function send() {
    try {
      // If this throws, nothing is saved and the draft remains.
      const fileIds = await pictures.upload('shop');
      const names = pictures.getMedias().map(({name}) => name);
      // The place has the same name and id as the draft above.
      const draft = {place: ['productComment', saleId] as const, words: [grade, text, names]};
      const {coupon} = await askShop('productComment', 'save', {saleId, grade, text, fileIds}, {pressed: true, draft});
      // Comes after the save has succeeded; any earlier, a failed send would lose the text.
      sent();
      onSent();
      overlay.close(() => Toast.show(coupon ? `谢谢您的评价，送您一张“${coupon}”` : '谢谢您的评价'));
    } catch (error) {
      // A cancelled send needs no message.
      if (isCancelled(error)) return;
      // An error without a message, or something thrown that isn't an Error, gets the general
      // text.
      Toast.show((error instanceof Error && error.message) || '没有发出，请稍后再试');
    }
  }

  return (
    <Sheet title="评价晒单" action="发布" onAction={send}>
      <AdaptorText numberOfLines={1} style={styles.name}>
        {productName}
      </AdaptorText>
      <View style={styles.grade}>
        <Stars grade={grade} size={28} onChange={setGrade} />
        <AdaptorText style={styles.note}>{words[grade]}</AdaptorText>
      </View>
      <Field
        multiline
        counts
        maxLength={500}
        value={text}
        onChangeText={write}
        placeholder="用得怎么样？说给后来的人听"
        aria-label="评价"
        lacks={!text.trim() && '写几句再发布'}
      />
      <MediaView list={pictures} kind="any" />
      <AdaptorText style={styles.note}>晒图送商城优惠券</AdaptorText>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  name: {fontSize: type.body, fontWeight: '500', color: colours.ink},
  grade: {flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: -8},
  note: {fontSize: type.side, color: colours.soft},
});
