/*
 * Draws one question as a card: a chart row with tags, the time left, the viewer's part or the
 * room left, and the reward. What the row says can be overtaken by two local states, one set when
 * the countdown ends and one set by an event once the question has been answered. Both turn the
 * card quiet and leave the row object itself unchanged. What a press does is settled apart from
 * this, from whether the question is hidden or protected.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {OfferRow} from '../../../service/community/hall/lists.ts';
import {ChartRow} from '../../charts/paipan/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {tenthsOf} from '../../ground/kit/money.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Line} from '../../ground/kit/Line.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Log} from '../../ground/shell/Log.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

/**
 * `isHidden` is set for a question that the user has put aside. Without `onLongPress` the row gets
 * no long press at all.
 */
type Props = {offer: OfferRow; isHidden?: boolean; onLongPress?(offer: OfferRow): void};

/**
 * A question with the facts that a master needs to decide: its subject, what it brings, how long it runs, and whether there is
 * room.
 */
export const OfferCard = observer(function OfferCard({offer, isHidden = false, onLongPress}: Props) {
  const {offerAmount, earnings, offerStopTime, topExpiryTime} = offer;
  const [isOver, setOver] = useState(false);
  const [isAnswered, setAnswered] = useState(false);
  useEffect(() => {
    // The question's id is part of the event's name, so a card hears only of its own question.
    // That is why the effect subscribes anew when the id changes.
    const answer = emitter.addListener(`${ListenerManager.NAME.offerPaiPanPar}${offer.id}`, () => setAnswered(true));
    return () => answer.remove();
  }, [offer.id]);
  // The event wins over the loaded row: a card that came as 'taken' shows as answered at once,
  // without a reload of the list.
  const part = isAnswered ? 'answered' : offer.part;
  const isDone = isHidden || isOver || part === 'answered';
  // Decides which sum the card shows. A viewer who has passed the exam sees `earnings` with a plus
  // on other people's questions. On their own, or without the exam, they see the whole
  // `offerAmount` beside a coin.
  const mayEarn = part !== 'own' && userZyDataStore.isPassExam();
  return (
    <View style={styles.card}>
      <ChartRow
        chart={offer}
        strong
        quiet={isDone}
        tag={[topExpiryTime && '置顶', offer.isProtected && '隐私'].filter(Boolean).join(' · ') || undefined}
        onPress={pressOf(offer, isHidden)}
        onLongPress={onLongPress && (() => onLongPress(offer))}
      >
        <Line style={styles.facts}>
          <TimeLeft
            calm
            until={offerStopTime}
            onEnd={() => setOver(true)}
            style={[styles.fact, !part && styles.time]}
          />
          <Room {...offer} part={part} />
          <View style={styles.reward}>
            {!mayEarn && <Coin />}
            {/* A plus says in every language, and on every card, that it would be the viewer's. */}
            <Price
              coins={mayEarn ? earnings : tenthsOf(offerAmount)}
              signed={mayEarn}
              exact={false}
              size={type.title}
              quiet={isDone}
            />
          </View>
        </Line>
      </ChartRow>
    </View>
  );
});

/** The act of a press on a card that doesn't open its question. */
function pressOf({isProtected}: OfferRow, isHidden: boolean) {
  // This test comes first, so a question that is both hidden and protected gives the notice and
  // not the way to the exam.
  if (isHidden) return () => Log.warn(t('bus.offerPaiPanPage.moveExcludeList'));
  // With `undefined` the card gives ChartRow no act of its own for the press.
  return isProtected ? () => void leadToExam() : undefined;
}

/** Dear questions are for those who can answer them. */
async function leadToExam() {
  const text = (key: string) => t(`bus.newEnterApp.${key}`);
  const question = {title: text('confirmTitle'), content: text('privacyProtected'), action: text('confirmExam')};
  // Only a yes leads on to the exam page. After a no the user stays where they are.
  if (await confirm(question)) void gotoCheck('startExamPage');
}

/**
 * Needs an entry for each part that isn't empty, since Room looks its words up here by the part.
 */
const PART = {own: '我的占问', taken: '等我回答', answered: '已回答'};

/** The viewer's part in it, or else whether there is still room. */
function Room({part, placesLeft, releaseMode}: OfferRow) {
  if (!part) {
    // The release mode is asked first, so an appointed question never shows a count. Otherwise 3
    // places left give "余 3 席", and 0 gives "已满".
    const text = releaseMode === APPOINTED ? '已指定' : placesLeft ? `余 ${placesLeft} 席` : '已满';
    return <AdaptorText style={styles.fact}>{text}</AdaptorText>;
  }
  return (
    <View style={styles.part}>
      {part === 'answered' && <Sign icon={CircleCheck} size={15} color={colours.accentStrong} weight={2.4} />}
      <AdaptorText style={[styles.fact, {fontWeight: '600', color: colours.accentStrong}]}>{PART[part]}</AdaptorText>
    </View>
  );
}

/**
 * Stands below Room, which is fine because Room reads it only when it renders, after the whole
 * module has run.
 */
const APPOINTED = 2;

/**
 * The square hole is painted in the card's own colour, so the coin only looks pierced on that
 * background. It is hidden from screen readers as mere ornament.
 */
const Coin = () => (
  <View aria-hidden style={styles.coin}>
    <View style={styles.hole} />
  </View>
);

/**
 * A card has a margin above and at its sides but none below, so cards in a column are one margin
 * apart and not two. The coin's radius of 8 is more than half its width of 15, which makes it a
 * full circle.
 */
const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  facts: {minHeight: 24, marginTop: 8},
  fact: {fontSize: type.side, color: colours.soft},
  // Free places stand below one another.
  time: {minWidth: 72},
  part: {flexDirection: 'row', alignItems: 'center', gap: 4},
  reward: {flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 5},
  coin: {
    width: 15,
    height: 15,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.gold,
  },
  hole: {width: 5, height: 5, backgroundColor: colours.card},
});
