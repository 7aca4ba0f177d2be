/*
 * Collects an outcome, a text, an optional day and pictures for one chart, and sends them as
 * feedback. State, text and pictures are kept as drafts under the chart's id; the day lives only
 * as long as the sheet. `send` uploads the pictures, sends the feedback, then clears the drafts,
 * hands the saved item to `onSent` and closes.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {DatePicker, nowText} from '../../charts/inputs/index.ts';
import {MediaList, MediaView, useMediaDraft} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Sheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {colours, type} from '../../ground/skins/look.ts';

export const VERIFIED = 3;
const WAITING = 2;
/**
 * The order must match the names in `Segments`: index 0 is 3, index 1 is 2. A state that is
 * neither gives -1, so no segment is marked.
 */
const STATES = [VERIFIED, WAITING];

type Item = Reply<'publicPaiPan', 'saveFeedback'>['succObj'];
type Props = {chartId: number; isAddFeedback: boolean; onSent(item: Item): void};

/** The asker tells here how it turned out, in words and pictures. An unsent text waits for the next time. */
export function FeedbackSheet({chartId, isAddFeedback, onSent}: Props) {
  // Drafts are text, so the state is written with `String` and read back with `Number`. The third
  // value of each draft is called once the feedback has gone out.
  const [state, setState, stateSent] = useDraft('unifyFbState', chartId);
  const isVerification = Number(state);
  const [content, write, sent] = useDraft('unifyFb', chartId);
  const [time, setTime] = useState('');
  const [pictures] = useState(() => new MediaList());
  const picturesSent = useMediaDraft(pictures, 'unifyFbPictures', chartId);
  const overlay = useOverlay();

  async function send() {
    try {
      // The upload comes first because the feedback refers to pictures by the ids it returns. If
      // it fails, no feedback is sent.
      const ids = await pictures.upload('feedback');
      const said = {isAddFeedback, paiPanId: chartId, content, isVerification, file_ids: ids, business: 'feedback'};
      // An outcome that has yet to show has no day.
      const verified = isVerification === VERIFIED ? {...said, time} : said;
      // The draft repeats the words of the request, but names the pictures by their media names
      // instead of their uploaded ids.
      const draft = {
        place: ['unifyFb', chartId] as const,
        words: {...verified, file_ids: pictures.getMedias().map(({name}) => name)},
      };
      // All that follows needs the server's success. Clearing the drafts any earlier would lose
      // the text when sending fails.
      const {succObj, succText} = await ask('publicPaiPan', 'saveFeedback', verified, {pressed: true, draft});
      sent();
      stateSent();
      picturesSent();
      onSent(succObj);
      overlay.close(() => Toast.show(succText));
    } catch (error) {
      // Someone who cancelled knows it, so no message appears. After any error the sheet stays
      // open with its contents, since `close` isn't reached.
      if (isCancelled(error)) return;
      Toast.show((error instanceof Error && error.message) || '没有发出，请稍后再试');
    }
  }

  // Text made of spaces alone counts as lacking. The day may stay empty, and its field appears
  // only for an outcome that has shown itself.
  return (
    <Sheet title="反馈结果" action="提交" onAction={send}>
      <View style={styles.form}>
        <Lacking words={!isVerification && '请选择有没有结果'}>
          <Segments
            names={['已有结果', '还没结果']}
            chosen={STATES.indexOf(isVerification)}
            onChoose={index => setState(String(STATES[index]))}
          />
        </Lacking>
        <Field
          multiline
          counts
          maxLength={2000}
          value={content}
          onChangeText={write}
          placeholder="事情后来怎样了？"
          aria-label="反馈"
          lacks={!content.trim() && '写一写事情后来怎样了'}
        />
        {isVerification === VERIFIED && (
          <View style={styles.line}>
            <AdaptorText style={styles.label}>应验日期</AdaptorText>
            <DatePicker
              isHiddenHour
              title="应验日期"
              placeholder="选填"
              maxDate={nowText().slice(0, 10)}
              value={time}
              onChange={setTime}
              textStyle={styles.date}
            />
          </View>
        )}
        <MediaView list={pictures} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  form: {gap: 14},
  line: {flexDirection: 'row', alignItems: 'center', gap: 16},
  label: {fontSize: type.text, color: colours.soft},
  date: {fontSize: type.text},
});
