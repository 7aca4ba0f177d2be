/*
 * Draws one system message as a card: sender, time, subject and text, then a row for each way in
 * which the message can be opened. The fields of the message decide which ways apply. The chart
 * row and the service link also need a callback from the caller: without it the row is left out,
 * and the text stays plain. Whether an invitation has been acted on is asked of the manager while
 * drawing, and fades the words.
 */
import Bell from 'lucide-react-native/icons/bell';
import {observer} from 'mobx-react-lite';
import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Badge} from '../../ground/kit/Badge.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, space, type as sizes} from '../../ground/skins/look.ts';
import {isInviteSystemPm, isSystemPm} from './kinds.ts';
import {goTarget} from './NewsCommon.ts';
import {newsManager} from './NewsManager.ts';
import type {SystemNews as Message} from './records.ts';

/**
 * `withContact` splits the text at exactly these words, so they have to match what the messages
 * say.
 */
const SERVICE = '联系客服';
/** The room of the circle of people who were born at the same time. */
const SAME_LIFE = 2_147_483_647;

type Props = {
  rowData: Message;
  onPressGoPaiPan?(): void;
  /** Runs when the page that the message names has opened. */
  onGoPageSuccess?(): void;
  /** Opens the customer service. */
  onContact?(): void;
};

/** One message of the system, with the ways that it opens. */
export const SystemNews = observer(function SystemNews({rowData, onPressGoPaiPan, onGoPageSuccess, onContact}: Props) {
  const {type, newsTimeLong, privmsgsSubject, privmsgsText, paipanId, chatRoomId, target, pmId} = rowData;
  // The kinds are checked first, so a message that is no invitation keeps its colours even if its
  // id has been marked.
  const isDone =
    isSystemPm(rowData.awakeningType) &&
    isInviteSystemPm(rowData.awakeningType2) &&
    newsManager().isContainReadPmID(pmId);
  // False leaves the colours alone, as React Native skips falsy entries in a style array.
  const quiet = isDone && {color: colours.faint};
  // Several ways can stand together, in this order. `onGoPageSuccess` waits until `goTarget` has
  // resolved; a failure is swallowed and reports no success.
  const ways = [
    paipanId > 0 && onPressGoPaiPan && {title: '看占问', open: onPressGoPaiPan},
    chatRoomId === SAME_LIFE && {title: '查看', open: () => void gotoNamed('sameLifeCircleHome')},
    target && {title: '查看', open: () => void goTarget(target).then(onGoPageSuccess, () => {})},
  ].filter(way => !!way);
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View>
          <Disc icon={Bell} size={30} />
          {(type === 1 || type === 5) && <Badge />}
        </View>
        <AdaptorText style={styles.sender}>{t('public.news.ovManager')}</AdaptorText>
        <AdaptorText style={styles.time}>{timestampFormatForSystem(newsTimeLong)}</AdaptorText>
      </View>
      <AdaptorText style={[styles.title, quiet]}>{privmsgsSubject}</AdaptorText>
      <AdaptorText style={[styles.text, quiet]}>{withContact(privmsgsText, onContact)}</AdaptorText>
      {ways.map(({title, open}, index) => (
        <Fragment key={index}>
          <Hairline />
          <View style={styles.way}>
            <Row title={title} onPress={open} />
          </View>
        </Fragment>
      ))}
    </Card>
  );
});

/** The text behind a second mention is left out. No component of its own: a plain text is translated where it is drawn. */
function withContact(text: string, onContact?: () => void) {
  const [before, after] = text.split(SERVICE);
  // `after` is undefined where the words are missing, but an empty string where they end the text,
  // so "请点击联系客服" still gets its link.
  if (!before.endsWith('点击') || after === undefined || !onContact) return text;
  // The key is needed because the link is returned as an item of an array.
  const link = (
    <AdaptorText key={SERVICE} role="link" style={{color: colours.accentStrong}} onPress={onContact}>
      {SERVICE}
    </AdaptorText>
  );
  return [before, link, after];
}

const styles = StyleSheet.create({
  card: {paddingBottom: 0},
  // Rows bring their own margins.
  way: {marginHorizontal: -space.padding},
  head: {flexDirection: 'row', alignItems: 'center', gap: 10},
  sender: {flex: 1, fontSize: sizes.text, fontWeight: '500', color: colours.ink},
  time: {fontSize: sizes.side, color: colours.faint},
  title: {marginTop: 12, fontSize: sizes.body, fontWeight: '600', color: colours.ink},
  text: {marginTop: 4, marginBottom: 16, fontSize: sizes.text, lineHeight: 24, color: colours.soft},
});
