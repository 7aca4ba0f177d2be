/*
 * Brings up a sheet that asks an owner for the outcome, at most once per chart while the app runs.
 * They can write at once, through the function the caller hands in, or choose a day for a
 * reminder, which is saved on the server.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {isCovered, useOverlay} from '../../ground/kit/overlay.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {colours, type} from '../../ground/skins/look.ts';

type Told = Reply<'publicPaiPan', 'getUnifyFb'>;

/** The questions whose owners have been asked while the app runs. */
const asked = new Set<number>();

/** Asks the owner of a question how it turned out, once its reward has ended. */
export function promptForFeedback(chartId: number, {asksNow}: Told, write: () => void) {
  // One sheet at a time: the question is there again at the next visit.
  if (!asksNow || asked.has(chartId) || isCovered()) return;
  // Marked before the sheet is shown, so closing it without an answer counts as asked too. A chart
  // turned away above because something covered the screen isn't marked and can still have its
  // turn.
  asked.add(chartId);
  showSheet(<OfferEndFeedback chartId={chartId} showFeedback={write} />);
}

/**
 * The server is sent the number of days, not the text: half a year goes out as 180.
 */
const LATER = [
  {text: '一周后', day: 7},
  {text: '三个月后', day: 90},
  {text: '半年后', day: 180},
  {text: '一年后', day: 365},
];

function OfferEndFeedback({chartId, showFeedback}: {chartId: number; showFeedback(): void}) {
  const overlay = useOverlay();
  const remind = async (day: number) => {
    // The sheet closes only after the day is saved. If that fails, the line below is skipped and
    // the choices stay open for another try.
    await ask('publicPaiPan', 'saveNextFeedbackTime', {day, paipanId: chartId, user: 1}, {busy: true});
    overlay.close(() => Toast.show('好的，到时候提醒您'));
  };
  return (
    <Sheet title="事情后来怎样了？" choices flush={false}>
      <AdaptorText style={styles.text}>悬赏已经结束。告诉大师结果，他们才知道断得准不准。</AdaptorText>
      <Button onPress={() => overlay.close(showFeedback)}>现在反馈</Button>
      <AdaptorText style={styles.later}>还没有结果？到时候提醒我：</AdaptorText>
      <View style={styles.choices}>
        {LATER.map(({text, day}) => (
          <Button key={day} kind="plain" style={styles.choice} onPress={() => remind(day).catch(() => {})}>
            {text}
          </Button>
        ))}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  text: {fontSize: type.text, lineHeight: 23, color: colours.soft},
  later: {marginTop: 8, fontSize: type.side, color: colours.soft},
  choices: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  choice: {flexGrow: 1, flexBasis: '40%'},
});
