/*
 * Draws a card with the places of a chart's offer: first the masters who have taken one, then the
 * free ones. The offer, the answers in the thread, the login and the exam decide together whether
 * the card appears and which lines stand below the seats. The component keeps no state of its own:
 * as an observer it is drawn again when observable values that it has read change. Its one act is
 * a press that hands over to the offer's choose.
 */
import {observer} from 'mobx-react-lite';
import {type DimensionValue, StyleSheet, View} from 'react-native';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Avatar} from '../../ground/kit/person/Avatar.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {offerOf} from './Offer.ts';
import {threadOf} from './Thread.ts';

/**
 * Avatars and the dashed rings of free places share it, so that the names beside them line up.
 */
const SIZE = 32;

/** The masters who answer for a running reward, and the places that are left. */
export const Seats = observer(function Seats({page}: {page: ResultPageHandler}) {
  const offer = offerOf(page);
  const {seats} = offer;
  if (!seats) return null;
  const {paiPanGrab, paiPanGrabUsers, awaited} = seats;
  const {isByInvitation, earnings, leastWords, totalNum} = paiPanGrab;
  const {own} = offer;
  // Holding a seat isn't enough: the viewer's own one must have its replyState set.
  const hasAnswered = paiPanGrabUsers.some(({master, replyState}) => replyState && master.id === currentLogin.userId());
  const mayAnswer = !page.isOwner && userZyDataStore.isPassExam();
  // Four stand in a square; larger words need the room of two columns, too.
  const width = totalNum === 4 || FontSizeStore.fontS > 0 ? '50%' : '33.33%';
  // Who holds a place reads the terms even when all are taken, until they have answered. Others
  // read them only while a place is left and no invitation is needed.
  const isForViewer = mayAnswer && !hasAnswered && (own !== undefined || !(isByInvitation || offer.isFull));
  // The answers say by themselves who has given them. Readers, who can't take a seat, are told that somebody is at it.
  const isHeard = threadOf(page).total > 0;
  // The owner and masters who may answer lose the card only when there are answers and the offer
  // counts as answered. For other readers one answer is enough, and without a taken seat there is
  // nothing to tell them. With two seats taken and no answer they see the card; the first answer
  // removes it.
  if (page.isOwner || mayAnswer ? isHeard && offer.isAnswered : isHeard || !paiPanGrabUsers.length) return null;
  return (
    <Card style={styles.card}>
      <View style={styles.seats}>
        {Array.from({length: totalNum}, (_, index) => {
          // Users fill the places in the order of their list, and past its end the index gives
          // undefined. With a totalNum of 3 and one user, indexes 1 and 2 are free.
          const taken = paiPanGrabUsers[index];
          if (!taken) return <Free key={index} width={width} note={offer.canInvite ? t('bus.grab.toInvite') : ''} />;
          const {master, replyState} = taken;
          return (
            <View key={index} style={[styles.seat, {width}]}>
              <Avatar userId={master.id} source={master.avatar} name={master.name} emblem={master.emblem} size={SIZE} />
              <View style={styles.words}>
                <AdaptorText asWritten numberOfLines={1} style={styles.name}>
                  {master.name}
                </AdaptorText>
                <AdaptorText style={styles.note}>
                  {t(`bus.grab.${replyState ? 'didReply' : isByInvitation ? 'isAwaited' : 'didGrab'}`)}
                </AdaptorText>
              </View>
            </View>
          );
        })}
      </View>
      {isForViewer && (
        <AdaptorText style={styles.terms}>
          {t('bus.grab.terms', {coins: coinText(earnings), words: leastWords})}
        </AdaptorText>
      )}
      {awaited.length > 0 && (
        <AdaptorText style={styles.terms}>{t('bus.grab.invite.awaited', {names: awaited.join('、')})}</AdaptorText>
      )}
      {own && (
        <TimeLeft calm until={own.answerBy} style={styles.terms}>
          {left => `请在 ${left}内回答，过时没有报酬`}
        </TimeLeft>
      )}
      {offer.keptUntil > 0 && (
        <View style={styles.kept}>
          <TimeLeft calm until={offer.keptUntil} style={[styles.terms, styles.until]}>
            {left => `${left}后自动转为公开悬赏`}
          </TimeLeft>
          <Press reach={12} onPress={offer.choose}>
            <AdaptorText style={[styles.change, {color: colours.accentStrong}]}>另选大师</AdaptorText>
          </Press>
        </View>
      )}
    </Card>
  );
});

/**
 * An empty note leaves out its line, so that the name stands alone in the middle of the ring's
 * height.
 */
const Free = ({width, note}: {width: DimensionValue; note: string}) => (
  <View style={[styles.seat, {width}]}>
    <View style={styles.free} />
    <View style={styles.words}>
      <AdaptorText style={styles.name}>{t('bus.grab.wait')}</AdaptorText>
      {note !== '' && <AdaptorText style={styles.note}>{note}</AdaptorText>}
    </View>
  </View>
);

/**
 * A gap between columns would come on top of three times 33.33% and push the third seat into the
 * next row. So each seat keeps its distance by padding inside its width.
 */
const styles = StyleSheet.create({
  card: {paddingVertical: 12, paddingRight: 8},
  seats: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 12},
  seat: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 8},
  words: {flexShrink: 1},
  free: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colours.outline,
  },
  name: {fontSize: type.text, lineHeight: 20, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.faint},
  terms: {marginTop: 10, fontSize: type.side, lineHeight: 20, color: colours.soft},
  kept: {flexDirection: 'row', alignItems: 'flex-end', gap: 12, paddingRight: 8},
  until: {flex: 1},
  change: {fontSize: type.side, lineHeight: 20, fontWeight: '500'},
});
