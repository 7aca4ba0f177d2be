import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {Field} from '../../ground/kit/Field.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {Sheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';

export const VERIFIED = 3;
const WAITING = 2;
const STATES = [VERIFIED, WAITING];

type Item = Reply<'publicPaiPan', 'saveFeedback'>['succObj'];
type Props = {chartId: number; isAddFeedback: boolean; onSent(item: Item): void};

/** What has come of a question, in words and pictures. An unsent text waits for the next time. */
export function FeedbackSheet({chartId, isAddFeedback, onSent}: Props) {
  const [isVerification, choose] = useState(VERIFIED);
  const [content, write, sent] = useDraft('unifyFb', chartId);
  const [pictures] = useState(() => new MediaList());
  const overlay = useOverlay();

  async function send() {
    try {
      const ids = await pictures.upload('feedback');
      const said = {isAddFeedback, paiPanId: chartId, content, isVerification, file_ids: ids, business: 'feedback'};
      const {succObj, succText} = await ask('publicPaiPan', 'saveFeedback', said);
      sent();
      onSent(succObj);
      overlay.close(() => Toast.show(succText));
    } catch (error) {
      if (isCancelled(error)) return;
      Toast.show((error instanceof Error && error.message) || '没有发出，请稍后再试');
    }
  }

  return (
    <Sheet title="反馈结果" action="提交" disabled={!content.trim()} onAction={send}>
      <View style={styles.form}>
        <Segments
          names={['已应验', '待验证']}
          chosen={STATES.indexOf(isVerification)}
          onChoose={index => choose(STATES[index])}
        />
        <Field
          multiline
          counts
          maxLength={2000}
          value={content}
          onChangeText={write}
          placeholder="事情后来怎样了？"
          aria-label="反馈"
        />
        <MediaView list={pictures} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({form: {gap: 14}});
