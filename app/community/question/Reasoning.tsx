/*
 * Draws the block for the reasoning behind one answer, in a form that depends on who looks and
 * what the answer holds. Without a text, the answer's author may get a button to add one, and
 * others see nothing. With a text, there is a box with the whole of it or, while it is closed to
 * the reader, one line and a button to buy it. Both ways on hand over the same thread and answer
 * object: writing goes to the sheet, buying to buyReasoning.
 */
import KeyRound from 'lucide-react-native/icons/key-round';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {buyReasoning} from './buyReasoning.ts';
import {showReasoningSheet} from './ReasoningSheet.tsx';
import type {MasterReply} from './records.ts';
import {isPerson} from './talk.ts';
import type {Thread} from './Thread.ts';

const text = (key: string, values?: object) => t(`bus.question.reasoning.${key}`, {...values});

/** How the master has come to the answer. Its author sets the price, others read it when they have paid. */
export const Reasoning = observer(function Reasoning({thread, answer}: {thread: Thread; answer: MasterReply}) {
  // The defaults stand in for undefined only, so a missing price or number of buyers counts as 0
  // below.
  const {infer, isInferOpen, inferPrice = 0, inferBuyNum = 0, userId} = answer;
  const {viewer, reader} = thread;
  // Pictures are for everybody.
  if (reader.userId !== viewer.userId) return null;
  const isOwn = isPerson(userId, viewer.userId);
  const write = () => showReasoningSheet(thread, answer);
  // An empty text counts like a missing one, so an author whose text is empty is offered the
  // adding button again.
  if (!infer)
    return isOwn && !viewer.isDeleted ? (
      <Press reach={8} style={styles.add} onPress={write}>
        <Sign icon={KeyRound} size={16} color={colours.gold} />
        <AdaptorText style={styles.title}>{text('add')}</AdaptorText>
      </Press>
    ) : null;
  // Worked out before it is known who reads, because the author sees it among the notes and a
  // buyer on the button. A price of 5 goes to coinText as 50.
  const price = coinText(inferPrice * 10);
  // Entries that don't apply are false and drop out before joining. An author with three buyers
  // gets price and buyers with a dot between them, with no buyers the price alone, and other
  // readers at most the buyers.
  const notes = [isOwn && price, inferBuyNum > 0 && text('buyers', {count: inferBuyNum})];
  return (
    <View style={styles.box}>
      <View style={styles.head}>
        <Sign icon={KeyRound} size={16} color={colours.gold} />
        <AdaptorText style={styles.title}>{text('title')}</AdaptorText>
        <AdaptorText numberOfLines={1} style={styles.note}>
          {notes.filter(Boolean).join(' · ')}
        </AdaptorText>
        {/* A text that somebody has paid for stays as it is. */}
        {isOwn && inferBuyNum === 0 && (
          <Press reach={10} onPress={write}>
            <AdaptorText style={[styles.edit, {color: colours.accentStrong}]}>{text('edit')}</AdaptorText>
          </Press>
        )}
      </View>
      {isInferOpen ? (
        <AdaptorText byPeople selectable style={styles.text}>
          {infer}
        </AdaptorText>
      ) : (
        <View style={styles.head}>
          <AdaptorText numberOfLines={1} style={styles.taste}>
            {infer}……
          </AdaptorText>
          <Button small kind="soft" onPress={() => buyReasoning(thread, answer)}>
            {text('buy', {price})}
          </Button>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  add: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6, marginTop: 10},
  box: {
    gap: 6,
    marginTop: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 8,
    backgroundColor: colours.goldSoft,
  },
  head: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {fontSize: type.side, lineHeight: 20, fontWeight: '600', color: colours.gold},
  note: {flex: 1, fontSize: type.side, lineHeight: 20, color: colours.soft},
  edit: {fontSize: type.side, fontWeight: '500'},
  text: {fontSize: type.text, lineHeight: 25, color: colours.ink},
  taste: {flex: 1, fontSize: type.text, color: colours.soft},
});
