/*
 * Shows a card with the places of a running offer: the taken ones with their person and state, the
 * others as free. The places are asked from the service when the card appears and again whenever
 * one of two events is heard, so whoever changes them only has to emit `PLACES_CHANGED`. Terms,
 * awaited names, the invite button and the time left come below, each under a condition of its
 * own. Nothing is drawn before the first answer has come.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {Avatar} from '../../ground/kit/person/Avatar.tsx';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {t} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {PLACES_CHANGED} from './grabPlace.ts';
import {showInviteSheet} from './InviteSheet.tsx';

type Places = Reply<'paiPanGrab', 'getPaiPanGrabData'>['data'];
/**
 * The `offerState` in which places are loaded and drawn.
 */
const RUNNING = 1;
/**
 * With this status the service has answered, but there is no card to draw.
 */
const NONE = -1;
const SIZE = 44;

/** The places of a running offer, and who has taken them or was invited to. */
export const GrabMaster = observer(function GrabMaster({page}: {page: ResultPageHandler}) {
  const {paipanId, paipan, isOwner} = page;
  // Offers to one master have no places to share out, so they count as not running here and send
  // no request.
  const isRunning = paipan.offerState === RUNNING && paipan.paipantype !== TO_ONE_MASTER;
  const [places, setPlaces] = useState<Places>();
  useEffect(() => {
    // The check stands inside the effect because hooks must run in the same order on every render.
    // The component may return early only below them.
    if (!isRunning) return;
    // A failed request is dropped: places that are already shown stay, and without any the card
    // stays away until an event loads them again.
    const load = () =>
      void ask('paiPanGrab', 'getPaiPanGrabData', {paiPanId: paipanId}).then(
        ({data}) => setPlaces(data),
        () => {},
      );
    load();
    const heard = ([PLACES_CHANGED, ListenerManager.NAME.xuanshang] as const).map(name =>
      emitter.addListener(name, load),
    );
    // Without this, listeners of a former offer would stay and go on loading its `paipanId` into
    // this card.
    return () => heard.forEach(each => each.remove());
  }, [isRunning, paipanId]);
  if (!isRunning || !places || places.paiPanGrab.status === NONE) return null;

  const {paiPanGrab, paiPanGrabUsers, canInvite, awaited} = places;
  const {isByInvitation, earnings, leastWords} = paiPanGrab;
  // Whoever has invited them reads above for whom they wait, and can choose others there.
  if (isByInvitation && isOwner) return null;
  // The entry that carries a time to answer by. It brings the time left at the foot, and the terms
  // also to somebody who was invited.
  const own = paiPanGrabUsers.find(({answerBy}) => answerBy > 0);
  // Having a place isn't enough: only a reply of the logged-in user counts, and it takes the terms
  // away.
  const hasAnswered = paiPanGrabUsers.some(({master, replyState}) => replyState && master.id === currentLogin.userId());
  return (
    <Card title={t(`bus.grab.${isByInvitation ? 'invited' : 'title'}`)}>
      <View style={styles.places}>
        {Array.from({length: paiPanGrab.totalNum}, (_, index) => {
          // Entries fill the places from the start. With a `totalNum` of 3 and one entry, index 0
          // shows its person, and 1 and 2 are free.
          const taken = paiPanGrabUsers[index];
          if (!taken) return <Free key={index} />;
          const {master, replyState} = taken;
          return (
            <View key={index} style={styles.place}>
              <Avatar userId={master.id} source={master.avatar} name={master.name} emblem={master.emblem} size={SIZE} />
              <AdaptorText asWritten numberOfLines={1} style={styles.name}>
                {master.name}
              </AdaptorText>
              <AdaptorText style={styles.state}>{t(`bus.grab.${replyState ? 'didReply' : 'didGrab'}`)}</AdaptorText>
            </View>
          );
        })}
      </View>
      {!isOwner && !hasAnswered && (own || !isByInvitation) && (
        <AdaptorText style={styles.terms}>
          {t('bus.grab.terms', {coins: coinText(earnings), words: leastWords})}
        </AdaptorText>
      )}
      {awaited.length > 0 && (
        <AdaptorText style={styles.terms}>{t('bus.grab.invite.awaited', {names: awaited.join('、')})}</AdaptorText>
      )}
      {canInvite && (
        <Button kind="soft" small style={styles.invite} onPress={() => showInviteSheet(paipanId)}>
          {t('bus.grab.invite.open')}
        </Button>
      )}
      {own && (
        <TimeLeft calm until={own.answerBy} style={styles.due}>
          {left => `请在 ${left}内回答，过时没有报酬`}
        </TimeLeft>
      )}
    </Card>
  );
});

/**
 * Shares the style of a taken place and has a circle of the picture's `SIZE`, so the names below
 * stay in one line.
 */
const Free = () => (
  <View style={styles.place}>
    <View style={styles.free} />
    <AdaptorText style={styles.name}>{t('bus.grab.wait')}</AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  places: {flexDirection: 'row', justifyContent: 'center', gap: 8},
  place: {flexGrow: 1, flexBasis: 0, maxWidth: 88, alignItems: 'center'},
  free: {width: SIZE, height: SIZE, borderRadius: SIZE / 2, backgroundColor: colours.ground},
  name: {marginTop: 6, fontSize: type.side, color: colours.soft},
  state: {fontSize: type.caption, color: colours.faint},
  invite: {alignSelf: 'center', marginTop: 12},
  terms: {marginTop: 12, fontSize: type.side, color: colours.soft, textAlign: 'center'},
  due: {marginTop: 12, fontSize: type.side, color: colours.soft, textAlign: 'center'},
});
