/*
 * Lets a user answer an exam paper, one question after another, until it is handed in or its time
 * ends. ExamPage opens the ExamSheet, which holds the answers, the place and the end, and does the
 * sending; Sheet and Question observe it and change it through its methods. Three ways lead out:
 * handIn, by button or clock; giveUp, when the service has closed the paper; and leave, which lets
 * it run on. They share an AbortController: once aborted, it closes open dialogs and keeps a
 * second way out from being taken.
 */
import Clock from 'lucide-react-native/icons/clock';
import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Option} from '../../ground/kit/Option.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import type {Refused} from '../../ground/network/ask.ts';
import {withTexts} from '../../ground/shell/languages/phrases.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {stack} from '../../ground/shell/stack.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {type ExamSheet, openSheet, QuestionType} from './ExamSheet.ts';
import {readable} from '../../ground/shell/I18n.ts';

const LONGEST = 2000;
/** The papers after this one belong to levels. */
const LAST_TO_ENTER = 2;
const kinds = {[QuestionType.ONE]: '单选', [QuestionType.SEVERAL]: '多选', [QuestionType.WRITTEN]: '简答'};
/**
 * Options count from 1, so 1 gives code 65, which is A, and 3 gives C.
 */
const letterOf = (option: number) => String.fromCharCode(64 + option);

/** One question at a time, under the service's clock. */
export function ExamPage() {
  const {examId: examPaperId} = usePageData<'examPage'>();
  return (
    <LoadedPage load={() => withTexts('exams', openSheet(Number(examPaperId)))} failure="试卷没有打开" title="考核">
      {sheet => <Sheet sheet={sheet} />}
    </LoadedPage>
  );
}

/** The page that has led here shows it. After a reload in the browser it isn't there. */
function showResult(examId: number) {
  // Papers 1 and 2 show their result on startExamPage, those from 3 on levelExamPage.
  const isOfLevel = examId > LAST_TO_ENTER;
  // The second route from the end is the page below this one. Where that is the right one, going
  // back is enough; otherwise this page is replaced, so that the finished paper doesn't stay
  // underneath.
  if (stack()?.routes.at(-2)?.name === (isOfLevel ? 'levelExamPage' : 'startExamPage')) router.goBack();
  else if (isOfLevel) router.replace('levelExamPage', {examId});
  else router.replace('startExamPage');
}

const Sheet = observer(function Sheet({sheet}: {sheet: ExamSheet}) {
  const {paper, place, open, isLast} = sheet;
  // An aborted controller can't be used again. It is kept as state so that handIn can put a new
  // one in its place when the exam goes on after all.
  const [time, setTime] = useState(() => new AbortController());
  const {signal} = time;
  // The place counts from 0, but is shown from 1: with 20 questions, place 4 is shown as question
  // 5 and fills 25% of the track.
  const count = paper.questions.length;

  // Called by the button, and with true by the clock. The button asks first if answers are
  // missing; the clock asks nothing, and leads to the result even if the service can't be reached.
  async function handIn(timeIsOver = false) {
    // Comes before the first await, so that a dialog still open is closed at once and can't act on
    // a paper whose time is over.
    if (timeIsOver) time.abort();
    else if (open) {
      const question = {title: `还有 ${open} 题没有作答`, content: '交卷后不能再修改', action: '仍然交卷', signal};
      // Whoever declines is taken to the first question without an answer. If it was the end of
      // the time that closed the dialog, the call from the clock has taken over and nothing is
      // left to do here.
      if (!(await confirm(question))) return signal.aborted || sheet.goToOpen();
    }
    let isLate = false;
    try {
      // The phone's clock was set, and the exam goes on.
      if (!(await sheet.handIn({isOver: timeIsOver}))) return setTime(new AbortController());
    } catch (failure) {
      isLate = (failure as Refused).isUnanswered;
      // The service closes the paper by itself, with the answers that it has.
      if (!timeIsOver) {
        // Says nothing if the paper is lost, since giveUp leads away then, or if the user has
        // already been told of the refusal. In each case the page stays as it is, and handing in
        // can be tried again while the paper is open.
        if (!sheet.isLost && !(failure as Refused).told) Toast.show('没有交上，答案都还在，请再试一次');
        return;
      }
      // Not awaited, as the result is shown meanwhile. The end has passed, so sendLater hands the
      // paper in, and without a network it tries again once there is one.
      void sheet.sendLater();
    }
    showResult(paper.examId);
    if (timeIsOver)
      Toast.show(isLate ? `时间到。请在 ${paper.lateness} 分钟内连上网络，答案会自动送到` : '时间到，已经交卷');
  }

  // Leads to the result when the service takes nothing more for this paper. As an effect event it
  // reads the current signal, though the effect below depends on isLost alone.
  const giveUp = useEffectEvent(() => {
    // The end of the time may be what found the paper closed; handIn shows the result in that
    // case.
    if (signal.aborted) return;
    time.abort();
    showResult(paper.examId);
  });
  // A closed paper can also come to light while an answer is sent in the background, without a
  // button having been pressed. That is why isLost is watched here and not just handled in handIn.
  useEffect(() => void (sheet.isLost && giveUp()), [sheet.isLost]);

  const leave = () => {
    // Once the time is up or the paper is lost, there is nothing to ask about.
    if (signal.aborted) return false;
    const question = {title: '先离开？', content: '计时不会停。时间到以前，可以回来接着答。', action: '离开', signal};
    void confirm(question).then(async isSure => {
      if (!isSure) return;
      // Awaited, so that the last answers get their chance before the page goes. A failed send is
      // caught in there and doesn't hold the user back; the answers stay among the drafts.
      await sheet.sendLater();
      // The page below shows that a paper is open.
      emitter.emit('answerSheetDone');
      router.goBack();
    });
    // Returned at once, while the question is still open: leaving itself happens later, in the
    // callback.
    return true;
  };

  return (
    <Page
      title={paper.examType}
      name="考试页"
      onBack={leave}
      footer={
        <Buttons>
          <Button kind="soft" disabled={!place} onPress={() => sheet.go(place - 1)}>
            上一题
          </Button>
          {isLast ? (
            <Button onPress={() => handIn()}>交卷</Button>
          ) : (
            <Button onPress={() => sheet.go(place + 1)}>下一题</Button>
          )}
        </Buttons>
      }
    >
      <View style={styles.head}>
        <View style={styles.time}>
          <Sign icon={Clock} size={18} color={colours.ink} />
          <TimeLeft until={sheet.until} style={styles.left} onEnd={() => void handIn(true)}>
            {left => left}
          </TimeLeft>
        </View>
        <AdaptorText style={styles.place}>
          第 <AdaptorText style={styles.number}>{place + 1}</AdaptorText> 题，共 {count} 题
        </AdaptorText>
      </View>
      <View style={styles.track}>
        <View style={[styles.way, {width: `${((place + 1) / count) * 100}%`, backgroundColor: colours.accentStrong}]} />
      </View>
      <Question key={place} sheet={sheet} />
    </Page>
  );
});

/**
 * Shows the question at the sheet's place, with a field for a written answer and options for the
 * other kinds. Sheet gives it the place as its key, so each question mounts anew and nothing of
 * the former one's field is carried over.
 */
const Question = observer(function Question({sheet}: {sheet: ExamSheet}) {
  const {question, chosen, answers, place} = sheet;
  const {type: kind, content, options, worth} = question;
  const isOne = kind === QuestionType.ONE;
  return (
    <View style={styles.question}>
      <View style={styles.kind}>
        <AdaptorText style={[styles.tag, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
          {kinds[kind]}
        </AdaptorText>
        <AdaptorText style={styles.worth}>{worth} 分</AdaptorText>
      </View>
      <AdaptorText role="heading" style={styles.content}>
        {content}
      </AdaptorText>
      {kind === QuestionType.WRITTEN ? (
        <View>
          <Input
            multiline
            value={answers[place]}
            onChangeText={text => sheet.answer(text)}
            maxLength={LONGEST}
            placeholder="写下您的判断和依据"
            aria-label="回答"
            style={styles.writing}
          />
          <AdaptorText style={styles.count}>
            {answers[place].length}/{LONGEST}
          </AdaptorText>
        </View>
      ) : (
        <View role={isOne ? 'radiogroup' : 'group'} aria-label={readable(content, true)} style={styles.options}>
          {options.map(({option, level}) => {
            // The answer is kept as text such as "1,3", which chosen turns into numbers. A press
            // goes to the sheet in either case: choose replaces a single choice, but adds or
            // removes one of several.
            const on = chosen.includes(level);
            return (
              <Option
                key={level}
                role={isOne ? 'radio' : 'checkbox'}
                isChosen={on}
                style={styles.option}
                onPress={() => sheet.choose(level)}
              >
                <AdaptorText
                  aria-hidden
                  style={[styles.letter, on && [styles.letterOn, {backgroundColor: colours.accentStrong}]]}
                >
                  {letterOf(level)}
                </AdaptorText>
                <AdaptorText style={styles.text}>{option}</AdaptorText>
              </Option>
            );
          })}
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.padding,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  time: {flexDirection: 'row', alignItems: 'center', gap: 6},
  left: {fontSize: type.bar, fontWeight: '600', color: colours.ink},
  place: {fontSize: type.text, color: colours.soft},
  number: {fontWeight: '600', color: colours.ink},
  track: {height: 3, backgroundColor: colours.hairline},
  way: {height: 3},
  question: {padding: space.padding, paddingBottom: 24},
  kind: {flexDirection: 'row', alignItems: 'center', gap: 8},
  tag: {paddingHorizontal: 8, borderRadius: 6, fontSize: type.side, lineHeight: 24, overflow: 'hidden'},
  worth: {fontSize: type.side, color: colours.soft},
  content: {marginTop: 8, fontSize: type.bar, lineHeight: 28, color: colours.ink},
  options: {gap: 10, marginTop: 20},
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 12,
    minHeight: space.row,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderColor: colours.card,
    backgroundColor: colours.card,
  },
  letter: {
    width: 26,
    borderRadius: 6,
    borderWidth: 1.5,
    borderColor: colours.outline,
    fontSize: type.side,
    lineHeight: 23,
    fontWeight: '600',
    textAlign: 'center',
    color: colours.soft,
    overflow: 'hidden',
  },
  letterOn: {borderColor: 'transparent', color: colours.onStrong},
  text: {flex: 1, fontSize: type.body, lineHeight: 24, color: colours.ink},
  writing: {
    minHeight: 220,
    marginTop: 16,
    padding: 14,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    fontSize: type.body,
    lineHeight: 26,
    textAlignVertical: 'top',
  },
  count: {marginTop: 6, fontSize: type.side, textAlign: 'right', color: colours.faint, fontVariant: ['tabular-nums']},
});
