/*
 * Shows how a question turned out, and leads its asker to the sheet for telling it. What was told
 * is held by `toldOf(page)`: an effect loads it, the card draws it, and `write` passes its `add`
 * to the sheet so that a new item comes back. The sheet opens from the card, a prompt, an event or
 * the menu word of `feedbackOf`.
 */
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {minuteText, toMoment} from '../../../almanac/calendar/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {PicturesView} from '../../ground/kit/PicturesView.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import type {Word} from '../../ground/kit/Words.tsx';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {shortDate} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {promptForFeedback} from './feedbackPrompts.tsx';
import {FeedbackSheet, VERIFIED} from './FeedbackSheet.tsx';
import {toldOf} from './Told.ts';

/**
 * Ten characters are the length of a date such as 2024-05-01, so the time of day is cut off before
 * shortening.
 */
const dayText = (time: number) => shortDate(minuteText(toMoment(time)).slice(0, 10));

const OVER = 2;

type Props = {page: ResultPageHandler};

/** Lets the asker tell how things turned out, for the masters to learn from it. */
export const Feedback = observer(function Feedback({page}: Props) {
  const {isOwner, isSave, paipan, paipanId} = page;
  const {offerState} = paipan;
  const told = toldOf(page);
  // A user who has followed a message wants to read what it is about, so nothing lies over that.
  const isLed = Object.values(page.data.unReads ?? {}).some(ids => ids?.length);
  // An unsaved chart asks for nothing. A change of `offerState` loads again, because what may be
  // seen or asked depends on it. The prompt needs loaded data as well as a visitor who wasn't led
  // here by unread items.
  useEffect(() => {
    if (!isSave) return;
    void told.load().then(data => data && !isLed && promptForFeedback(paipanId, data, () => write(page)));
  }, [isSave, paipanId, offerState, isLed, told, page]);
  // The event carries a chart id, and the page answers only to its own. Removing the listener on
  // cleanup keeps a page that was left from opening a sheet.
  useEffect(() => {
    const wanted = emitter.addListener('showUnifyFeedback', (_, about) => about === paipanId && write(page));
    return () => wanted.remove();
  }, [page, paipanId]);
  if (!told.data) return null;

  // The hidden case is settled before the list is looked at, so withheld feedback isn't treated as
  // feedback nobody gave.
  const {unifyFb, isHidden, isJudged} = told.data;
  if (isHidden)
    return (
      <Rows>
        <Row title="求测人已经反馈" note="悬赏结束后可以看到" />
      </Rows>
    );
  // Until the reward ends it is one thing among others that the asker can do.
  if (!unifyFb.length)
    return isOwner && offerState === OVER && !isJudged ? (
      <Rows>
        <Row title="事情后来怎样了？" note="告诉大师结果，也帮到问同样事情的人" onPress={() => write(page)} />
      </Rows>
    ) : null;
  return (
    <Card title={offerState ? '求测人反馈' : '事情的结果'}>
      <View style={styles.items}>
        {unifyFb.map(({id, content, isVerification, verificationTime, attachments}) => (
          <View key={id} style={styles.item}>
            <AdaptorText style={[styles.state, {color: colours.accentStrong}]}>
              <AdaptorText style={[styles.state, {color: colours.accentStrong}]}>
                {isVerification === VERIFIED ? '已有结果' : '还没结果'}
              </AdaptorText>
              {verificationTime && (
                <AdaptorText style={styles.date}>{`  ${dayText(verificationTime.time)}`}</AdaptorText>
              )}
              {page.data.unReads?.unifyIds?.includes(id) && <AdaptorText style={styles.new}>{'  新'}</AdaptorText>}
            </AdaptorText>
            <AdaptorText byPeople style={styles.text}>
              {content}
            </AdaptorText>
            <PicturesView sources={attachments.map(url => ({url, type: 'image'}))} />
          </View>
        ))}
        {isOwner && (
          <Button kind="soft" small onPress={() => write(page)}>
            补充反馈
          </Button>
        )}
      </View>
    </Card>
  );
});

/** The way to it, where no card asks for it. */
export function feedbackOf(page: ResultPageHandler): Word | undefined {
  // Nothing is loaded here, so there is no word until the data have come. It also stays away where
  // `Feedback` shows its own row or button: with `offerState` 2 and no judgement the row asks
  // already, while with 2 and `isJudged` set the word is returned.
  const {isOwner, paipan} = page;
  const {data} = toldOf(page);
  if (!isOwner || !data || data.unifyFb.length) return undefined;
  if (paipan.offerState === OVER && !data.isJudged) return undefined;
  return {text: '反馈结果', onPress: () => write(page)};
}

function write(page: ResultPageHandler) {
  const told = toldOf(page);
  // With one item or more the next one is sent as an addition; missing data count as none.
  const isAddFeedback = (told.data?.unifyFb.length ?? 0) > 0;
  // `add` is handed over without its object, so it has to work when called on its own.
  showSheet(<FeedbackSheet chartId={page.paipanId} isAddFeedback={isAddFeedback} onSent={told.add} />);
}

const styles = StyleSheet.create({
  items: {gap: 14},
  item: {gap: 4},
  state: {fontSize: type.side, fontWeight: '600'},
  date: {fontSize: type.side, color: colours.soft},
  new: {fontSize: type.caption, color: colours.red},
  text: {fontSize: type.text, lineHeight: 24, color: colours.ink},
});
