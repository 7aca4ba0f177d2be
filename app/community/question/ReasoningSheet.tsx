/*
 * Lets an author write, change or remove the text and price of an answer's reasoning. The text
 * lives in a draft tied to the answer's id, the price in the sheet's own state, and neither
 * touches the answer until the service has accepted them. Then the reply is merged into the answer
 * object that the caller passed in, the draft is reported as sent and the sheet closes.
 */
import {runInAction} from 'mobx';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {MasterReply} from './records.ts';
import type {Thread} from './Thread.ts';

type Props = {thread: Thread; answer: MasterReply};

const LONGEST = 2000;
const DEAREST = 500;
const USUAL = 5;

const text = (key: string, values?: object) => t(`bus.question.reasoning.${key}`, {...values});

export const showReasoningSheet = (thread: Thread, answer: MasterReply) =>
  showSheet(<ReasoningSheet thread={thread} answer={answer} />);

/** The text that a master keeps for buyers, and its price. Without a text there is none. */
function ReasoningSheet({thread, answer}: Props) {
  const {id, infer: held = '', inferPrice} = answer;
  const [draft, write, sent] = useDraft('question', `reasoning ${id}`);
  const [isTouched, touch] = useState(false);
  // An untouched sheet shows the draft, or the held text if the draft is empty. After the first
  // change the draft alone counts, otherwise the held text would jump back as soon as somebody
  // cleared the field to remove it.
  const infer = isTouched ? draft : draft || held;
  // A price of 0 starts at the usual 5 as well, while a held 20 is shown as 20.
  const [price, setPrice] = useState(String(inferPrice || USUAL));
  const overlay = useOverlay();
  // The digits are tested first because Number would also take "1e2" or "2.5". So "1" and "500"
  // pass, while "0", "501" and an empty field don't.
  const isRight = /^\d+$/.test(price) && Number(price) >= 1 && Number(price) <= DEAREST;
  const wrong = isRight ? '' : text('wrongPrice', {most: DEAREST});

  async function save() {
    const asked = {paiPanId: thread.chart.id, paipanReplyId: id, infer, inferPrice: Number(price)};
    // A failed request becomes undefined here, so the check below ends the saving with draft and
    // sheet untouched.
    const saved = await ask('publicReply', 'saveInfer', asked, {busy: true}).catch(() => undefined);
    // The request has said why. The text stays.
    if (!saved) return;
    // Code after an await runs outside any MobX action, hence the wrapper. Assigning into the same
    // object keeps every holder of the answer up to date.
    runInAction(() => Object.assign(answer, saved.data));
    sent();
    overlay.close(() => Toast.show(saved.succText));
  }

  return (
    <Sheet title={text('title')} action={text(infer.trim() || !held ? 'save' : 'remove')} onAction={save}>
      <Field
        autoFocus
        multiline
        counts
        label={text('text')}
        maxLength={LONGEST}
        value={infer}
        onChangeText={next => {
          touch(true);
          write(next);
        }}
        placeholder={text('placeholder')}
        lacks={!infer.trim() && !held && '请写点什么'}
      />
      <Field
        label={text('price')}
        inputMode="numeric"
        maxLength={5}
        value={price}
        onChangeText={setPrice}
        error={price ? wrong : undefined}
        lacks={wrong}
      />
      <AdaptorText style={styles.note}>{text('rule')}</AdaptorText>
    </Sheet>
  );
}

const styles = StyleSheet.create({note: {fontSize: type.side, lineHeight: 20, color: colours.soft}});
