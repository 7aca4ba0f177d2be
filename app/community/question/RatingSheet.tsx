/*
 * Lets the asker pick one of three judgements of an answer, add a reason and send both. The choice
 * lives in the sheet's own state, while the reason is held as a draft whose place is worked out
 * from the chart and the answer. Submitting hands both to the thread's pen, and the draft is
 * marked as sent and the sheet closed only after that has succeeded. Callers open the sheet
 * through its show function, which can decline to do so.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {checkPhoneBind} from '../../charts/paipan/index.ts';
import {feedbackRequestReview} from '../../entrance/updates/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {t, readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';
import {FeedbackEvaluation} from './evaluations.ts';
import {contentOf, type Floor} from './talk.ts';
import type {Thread} from './Thread.ts';
import {draftOf, judged, type Writing} from './writing.ts';

const {ACCURATE, INACCURATE, UNCERTAIN} = FeedbackEvaluation;
/**
 * The buttons stand in the row in this order.
 */
const choices = [ACCURATE, INACCURATE, UNCERTAIN];
/**
 * The field takes no more than 200 characters, and trimming at submit can only make the reason
 * shorter.
 */
const MOST = 200;

type Props = {
  thread: Thread;
  floor: Floor;
  /** Chosen already. */
  evaluation?: number;
};

/** The asker's judgement of an answer, which is final. */
export function RatingSheet({thread, floor, evaluation}: Props) {
  // One description both finds the draft and goes out with the judgement, so the two can't point
  // at different answers.
  const writing: Writing = {kind: 'feedback', chartId: thread.chart.id, to: floor.user, floor};
  // The prop only gives the first choice. Passing another one to an open sheet changes nothing.
  const [chosen, choose] = useState(evaluation);
  const [reason, write, sent] = useDraft('question', draftOf(writing));
  const overlay = useOverlay();
  const submit = async () => {
    // Without a choice submitting sends nothing and leaves the sheet open.
    if (!chosen) return;
    try {
      // This must be awaited: the steps after the catch count on the judgement having been sent.
      await thread.pen.send(writing, judged(chosen, reason.trim()), chosen);
    } catch {
      // The request has said why. Choice and reason stay.
      return;
    }
    // Not awaited, so the sheet closes without waiting for it.
    void feedbackRequestReview(chosen);
    sent();
    overlay.close();
  };
  return (
    <Sheet title={t('bus.question.rate')} action={t('bus.question.submit')} onAction={submit}>
      <AdaptorText numberOfLines={1} style={styles.quote}>
        {floor.user.nickName}：{contentOf(floor)}
      </AdaptorText>
      <Lacking words={!chosen && t('bus.question.chooseFirst')}>
        <View role="radiogroup" aria-label={readable(t('bus.question.rate'), true)} style={styles.choices}>
          {choices.map(evaluation => {
            // In here the name evaluation means this button's own value and hides the prop, so the
            // comparison is with the state.
            const isChosen = evaluation === chosen;
            const color = isChosen ? colours.accentStrong : colours.ink;
            return (
              <Press
                key={evaluation}
                role="radio"
                aria-checked={isChosen}
                aria-label={t(`bus.question.judgement.${evaluation}`)}
                style={[
                  styles.choice,
                  isChosen && {borderColor: colours.accentStrong, backgroundColor: colours.accentSoft},
                ]}
                onPress={() => choose(evaluation)}
              >
                <AdaptorText style={[styles.word, {color}]}>{t(`bus.question.judgement.${evaluation}`)}</AdaptorText>
                <AdaptorText numberOfLines={2} style={[styles.meaning, isChosen && {color}]}>
                  {t(`bus.question.meaning.${evaluation}`)}
                </AdaptorText>
              </Press>
            );
          })}
        </View>
      </Lacking>
      <Field
        multiline
        counts
        maxLength={MOST}
        label={t(chosen ? `bus.question.reasonOf.${chosen}` : 'bus.question.reason')}
        placeholder={t('bus.question.reasonHint')}
        value={reason}
        onChangeText={write}
      />
      <AdaptorText style={styles.note}>{t('bus.question.final')}</AdaptorText>
    </Sheet>
  );
}

RatingSheet.show = (thread: Thread, floor: Floor, evaluation?: number) => {
  // The phone check runs only where the configuration asks for it. If it doesn't pass, no sheet
  // opens.
  if (Config.reply.isCheckPhone && !checkPhoneBind()) return;
  showSheet(<RatingSheet thread={thread} floor={floor} evaluation={evaluation} />);
};

/**
 * An unchosen button has a border in its own background colour, so choosing it recolours the
 * border without shifting the layout.
 */
const styles = StyleSheet.create({
  quote: {fontSize: type.text, color: colours.soft},
  choices: {flexDirection: 'row', gap: 10},
  choice: {
    flexGrow: 1,
    flexBasis: 0,
    minHeight: 66,
    alignItems: 'center',
    borderRadius: 10,
    borderWidth: 2,
    borderColor: colours.ground,
    backgroundColor: colours.ground,
  },
  word: {fontSize: type.bar, lineHeight: 25, fontWeight: '600'},
  meaning: {fontSize: type.side, lineHeight: 18, textAlign: 'center', color: colours.soft},
  note: {fontSize: type.side, color: colours.faint},
});
