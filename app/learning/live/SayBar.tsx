/*
 * Lets a viewer write to the chat, one message at a time. The typed line lives in `text`, and
 * submitting takes it through send(), which clears it once LiveMessageManager has sent it. The ban
 * is read during an observed render, so the field gives way to the reason when a ban comes and
 * returns when it is lifted.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {Refused, wordsOf} from '../../ground/network/ask.ts';
import {waitQuietly} from '../../ground/network/indicators.ts';
import {Log} from '../../ground/shell/Log.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {LiveMessageManager} from './LiveMessageManager.ts';
import {BanStatus} from './states.ts';

/** The line in which a viewer writes. Banned viewers read the reason in its place. */
export const SayBar = observer(function SayBar() {
  const [text, setText] = useState('');
  const [isSending, setSending] = useState(false);
  const {liveBan} = LiveMessageManager;
  // This early return has to stay below both useState calls, since hooks must run in the same
  // order on each render.
  if (liveBan?.status === BanStatus.BAN_POST)
    return (
      <View style={[styles.bar, styles.banned]}>
        <AdaptorText numberOfLines={1} style={styles.reason}>
          {liveBan.reason}
        </AdaptorText>
      </View>
    );

  async function send() {
    // Trimming serves the test for blank lines; the message itself goes out as it was written.
    if (!text.trim() || isSending) return;
    // A true answer from pause() means that this line comes too soon. It is asked after the blank
    // test, so an empty submit never reaches it.
    if (LiveMessageManager.pause()) return Log.warn('你发送消息太快了！');
    setSending(true);
    const done = waitQuietly();
    try {
      await LiveMessageManager.sendMessage(text);
      // Meanwhile they may have begun the next line.
      setText(now => (now === text ? '' : now));
    } catch (failure) {
      // The written text stays, to be sent once more.
      Log.warn((failure instanceof Refused && wordsOf(failure)) || '没有发出去，请重试');
    } finally {
      // Stands in `finally` so that a failed send also ends the quiet wait and frees the field for
      // another try.
      done();
      setSending(false);
    }
  }
  return (
    <Input
      aria-label="说说你的看法吧"
      placeholder="说说你的看法吧…"
      placeholderTextColor={colours.onVeilSoft}
      maxLength={200}
      returnKeyType="send"
      submitBehavior="submit"
      value={text}
      onChangeText={setText}
      onSubmitEditing={() => void send()}
      style={[styles.bar, styles.input]}
    />
  );
});

const styles = StyleSheet.create({
  bar: {
    flex: 1,
    minWidth: 0,
    height: 44,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colours.veilLine,
    borderRadius: 22,
    paddingHorizontal: 16,
    backgroundColor: colours.veil,
  },
  input: {fontSize: type.text, color: colours.onVeil},
  banned: {justifyContent: 'center'},
  reason: {fontSize: type.text, color: colours.onVeilGold},
});
