/*
 * Lists a thread's pinned entries in a card, cut to the number set in Config, with a press for the
 * rest. That press opens a sheet with the full list, including the entries already on the card.
 * Both views decide in the same way whether an entry is the asker's own word: it then gets a fixed
 * title in place of a name, and its text goes through reasonOf. Without pinned entries there is no
 * card.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {CompactFloor} from '../../charts/result/index.ts';
import {Config} from './Config.ts';
import type {Pinned as Entry} from './records.ts';
import {isPerson, reasonOf} from './talk.ts';
import type {Thread} from './Thread.ts';

/**
 * Any other level gets the second of the two marks.
 */
const ESSENCE = 1;

/** The answers that have proved worth reading, above all others. */
export const Pinned = observer(function Pinned({thread}: {thread: Thread}) {
  // Say showNum is 3. With five entries the card has three rows and the press, and the sheet has
  // all five. With exactly three there is no press, as nothing is left out.
  const {showNum} = Config.reply.stickyArea;
  const {pinned, viewer} = thread;
  if (!pinned.length) return null;
  // Nobody else hides here.
  const isAsker = ({user}: Entry) => !user.id || isPerson(user.id, viewer.askerId);
  // The sheet is built when pressed, from the entries of the latest draw. CompactFloor gets the
  // nickname under name, so it is copied over there.
  const showAll = () =>
    showSheet(
      <Sheet title={t('bus.question.pinned')} choices flush={false}>
        {pinned.map((entry, index) => (
          <CompactFloor
            key={index}
            user={{...entry.user, name: entry.user.nickName}}
            title={isAsker(entry) ? t('bus.question.askersWord') : undefined}
            mark={<Mark entry={entry} />}
            time={entry.showTime}
          >
            {isAsker(entry) ? reasonOf(entry.contentText) : entry.contentText}
          </CompactFloor>
        ))}
      </Sheet>,
    );
  // Rows are keyed by their place, which fits as they keep no state of their own.
  return (
    <Card style={styles.card}>
      {pinned.slice(0, showNum).map((entry, index) => (
        <Row key={index} entry={entry} isAsker={isAsker(entry)} />
      ))}
      {pinned.length > showNum && (
        <>
          <View style={styles.hairline}>
            <Hairline />
          </View>
          <Press style={styles.more} onPress={showAll}>
            <AdaptorText style={styles.moreText}>{t('bus.question.allPinned', {count: pinned.length})}</AdaptorText>
          </Press>
        </>
      )}
    </Card>
  );
});

const Mark = ({entry: {stickyizeLevel}}: {entry: Entry}) => (
  <AdaptorText style={[styles.mark, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
    {t(`bus.question.${stickyizeLevel === ESSENCE ? 'essence' : 'divine'}`)}
  </AdaptorText>
);

/**
 * A nickname is marked as written by a person, while the asker's title is the app's own wording
 * and isn't. Name and text share one text element, so the limit of three lines covers both
 * together.
 */
const Row = ({entry, isAsker}: {entry: Entry; isAsker: boolean}) => (
  <View style={styles.row}>
    <Mark entry={entry} />
    <AdaptorText numberOfLines={3} style={styles.text}>
      <AdaptorText asWritten={!isAsker} style={styles.name}>
        {isAsker ? t('bus.question.askersWord') : entry.user.nickName}：
      </AdaptorText>
      {isAsker ? reasonOf(entry.contentText) : entry.contentText}
    </AdaptorText>
  </View>
);

/**
 * The negative margins undo the card's padding: the line at 16 on each side runs towards the
 * edges, and the press takes back the 12 at the bottom.
 */
const styles = StyleSheet.create({
  card: {paddingBottom: 12, paddingTop: 12},
  row: {flexDirection: 'row', alignItems: 'flex-start', gap: 10},
  mark: {
    paddingHorizontal: 6,
    borderRadius: 4,
    fontSize: type.caption,
    lineHeight: 19,
    fontWeight: '600',
    overflow: 'hidden',
  },
  text: {flex: 1, marginTop: -2, fontSize: type.text, lineHeight: 24, color: colours.ink},
  name: {fontSize: type.text, color: colours.soft},
  hairline: {marginTop: 10, marginHorizontal: -16},
  more: {alignItems: 'center', marginBottom: -12},
  moreText: {fontSize: type.side, color: colours.soft},
});
