/*
 * Shows what a master advises about the asker's luck, beneath the master's answer. seekChangeFate
 * sends the request and then marks the answer as asked; FateAdvice reads that mark and, being an
 * observer, can follow its change. Until advice is there, the box says that it is wanted or
 * awaited, depending on who looks. After that, Given draws the advices one by one, with a product
 * if one was recommended.
 */
import Compass from 'lucide-react-native/icons/compass';
import {runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {numberToChinese} from '../../../almanac/calendar/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {CoachMark} from '../../ground/kit/CoachMark.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {type Advice, advicesOf} from '../fateAdvice/index.ts';
import type {MasterReply} from './records.ts';
import {isPerson} from './talk.ts';
import type {Thread} from './Thread.ts';

const text = (key: string, values?: object) => t(`bus.question.fateAdvice.${key}`, {...values});

/** Asks the author of an answer what the asker can do about their luck. */
export async function seekChangeFate(answer: MasterReply) {
  // A failed request rejects to the caller, and then neither the mark nor the toast below is
  // reached, so the answer stays as it was.
  const {succText} = await ask('fateChangeAdvice', 'seekChangeFate', {replyId: answer.id}, {busy: true});
  // Code after an await no longer runs inside a MobX action, so the change needs one of its own.
  runInAction(() => (answer.isSoughtChangeFate = true));
  Toast.show(succText);
}

/** A master's advice, for the asker alone. */
export const FateAdvice = observer(function FateAdvice({thread, answer}: {thread: Thread; answer: MasterReply}) {
  const {isSoughtChangeFate, userId} = answer;
  const advices = advicesOf(answer);
  // The viewer is compared with the reader, and where the two differ the box stays away, whatever
  // advice there is.
  const {viewer, reader} = thread;
  // Pictures are for everybody.
  if (!isSoughtChangeFate || reader.userId !== viewer.userId) return null;
  // True for the master who wrote the answer. Only they get a button: to write while there is no
  // advice, and to edit once there is some.
  const isOwn = isPerson(userId, viewer.userId);
  // Together with isOwn this picks the heading: wanted for the author of the answer, waiting for
  // anybody else, and the plain title as soon as one advice exists.
  const isEmpty = advices.length === 0;
  // Writing and editing open the same page, which gets only the id of the answer and no advice.
  const write = () => void gotoCheck('editFateChangeAdvice', undefined, {paiPanReplyId: answer.id});
  return (
    <View style={styles.box}>
      <View style={styles.head}>
        <Sign icon={Compass} size={16} color={colours.accentStrong} />
        <AdaptorText style={[styles.title, {color: colours.accentStrong}]}>
          {text(isEmpty ? (isOwn ? 'wanted' : 'waiting') : 'title')}
        </AdaptorText>
        {isOwn && isEmpty && (
          <CoachMark kind="gaiYun" text={text('writeMark')}>
            <Button small kind="soft" onPress={write}>
              {text('write')}
            </Button>
          </CoachMark>
        )}
        {isOwn && !isEmpty && (
          <Press reach={10} onPress={write}>
            <AdaptorText style={[styles.edit, {color: colours.accentStrong}]}>{text('edit')}</AdaptorText>
          </Press>
        )}
      </View>
      {advices.map((advice, index) => (
        <Given
          key={advice.id}
          advice={advice}
          head={advices.length > 1 ? `${numberToChinese(index + 1)}、` : ''}
          replyId={answer.id}
        />
      ))}
    </View>
  );
});

function Given({advice, head, replyId}: {advice: Advice; head: string; replyId: number}) {
  // A missing buyTime counts as 0, so the note that the product was bought appears only for a
  // number above that. The head is empty for a single advice; of two, the first gets the numeral
  // for 1 and the second that for 2.
  const {adviceContent, direction, useTime, product, buyTime = 0} = advice;
  // Either part may be missing and then leaves an empty place, which is filtered out before
  // joining. With both, a dot stands between them; with a direction alone, no dot is left hanging;
  // with neither, the line is not drawn.
  const when = [direction && `方位 ${direction}`, useTime && `时间 ${useTime}`];
  // The exclamation mark holds because this runs only from the Press below, which is drawn only
  // when there is a product. The id of the answer goes along to the product's page.
  const open = () => void gotoCheck('ProductDetailPage', undefined, {productId: product!.productId, replyId});
  return (
    <View>
      <AdaptorText byPeople selectable style={styles.text}>
        {head + adviceContent}
      </AdaptorText>
      {when.some(Boolean) && <AdaptorText style={styles.note}>{when.filter(Boolean).join(' · ')}</AdaptorText>}
      {product && (
        <Press reach={8} style={styles.product} onPress={open}>
          <AdaptorText style={[styles.edit, {color: colours.accentStrong}]}>
            {text('recommended', {name: product.productName})}
          </AdaptorText>
          {buyTime > 0 && <AdaptorText style={styles.note}>{text('bought')}</AdaptorText>}
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    gap: 8,
    marginTop: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 8,
    backgroundColor: colours.ground,
  },
  head: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {flex: 1, fontSize: type.side, lineHeight: 20, fontWeight: '600'},
  edit: {fontSize: type.side, lineHeight: 20, fontWeight: '500'},
  text: {fontSize: type.text, lineHeight: 25, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  product: {flexDirection: 'row', alignSelf: 'flex-start', gap: 8, marginTop: 2},
});
