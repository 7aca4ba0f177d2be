/*
 * Runs one exam paper from opening to result. The page loads the paper and turns the seconds left
 * into a moment on the phone's clock; the sheet then holds the answers and the place, saves each
 * choice in the background and hands everything in, either on a press or when the time ends. An
 * answer is the index of an option, and a negative number stands for a question not answered yet.
 * Handing in emits answerSheetDone, by which other pages learn that their data is out of date.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {confirm, showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

type Paper = Reply<'examAction', 'getExamPaper'>;

/** One question at a time. Each answer is kept as it is chosen, so that nothing is lost with the app. */
export function ExamPage() {
  const {species = 1} = usePageData<'examPage'>();
  return (
    <LoadedPage
      load={async () => {
        // The page data may bring species as text, hence Number(). Without it the first paper is
        // taken.
        const paper = await ask('examAction', 'getExamPaper', {species: Number(species)}, {tells: true});
        // The phone's clock may be wrong: only what is left counts.
        return {...paper, until: Date.now() + paper.secondsLeft * 1000};
      }}
      failure="试卷没有打开"
      title="考核"
    >
      {paper => <Sheet {...paper} />}
    </LoadedPage>
  );
}

function Sheet({answerSheetId, examType, questions, answers: given, until}: Paper & {until: number}) {
  const [answers, setAnswers] = useState(given);
  // A resumed paper opens at the first gap: given [2, 0, -1, -1] starts at index 2, shown as
  // question 3. If nothing is open, findIndex gives -1 and Math.max turns it into the first
  // question.
  const [place, go] = useState(() =>
    Math.max(
      0,
      given.findIndex(answer => answer < 0),
    ),
  );
  const {title, options} = questions[place];
  // Counted from the answers on each render, so it drives both the warning before handing in and
  // the choice of the footer's button.
  const open = answers.filter(answer => answer < 0).length;
  const isLast = place === questions.length - 1;

  // Marks the option at once and doesn't wait for the service. A failed save is let go without a
  // message, since the answer stays in the state and goes along in handIn.
  const choose = (answer: number) => {
    setAnswers(answers.map((before, index) => (index === place ? answer : before)));
    // Handing in repeats them all.
    void ask('examAction', 'saveAnswer', {answerSheetId, place, answer}).catch(() => {});
    // The short wait leaves the chosen option visible as marked before the next question takes its
    // place. The last question stays.
    if (!isLast) setTimeout(() => go(place + 1), 250);
  };
  // isOver is true when the clock calls: then there is no question about open answers, and the
  // page closes even if the service doesn't reply. The button must call it through an arrow
  // function, or the press event would arrive as isOver and skip the confirmation.
  async function handIn(isOver = false) {
    if (!isOver && open) {
      const question = {title: `还有 ${open} 题没有作答`, content: '交卷后不能再修改', action: '仍然交卷'};
      if (!(await confirm(question))) return;
    }
    // Open questions are sent too, with their negative number, so that each position still matches
    // its question: [2, -1, 0] goes as "2,-1,0".
    const asked = {answerSheetId, answers: answers.join(',')};
    const result = await ask('examAction', 'examQuit', asked, {busy: true}).catch(() => undefined);
    // After a failed press the user stays on the sheet with all answers and can press again.
    if (!result && !isOver) return;
    emitter.emit('answerSheetDone');
    router.goBack();
    if (!result) return;
    const {score, passMark, isPass} = result;
    showCustomConfirm({
      title: isPass ? `${score} 分，通过了` : `${score} 分，差一点`,
      content: isPass ? '可以继续下一步' : `${passMark} 分通过，看看书再来`,
      btnSource: [{text: '知道了'}],
    });
  }

  return (
    <Page
      title={examType}
      right={
        <TimeLeft until={until} style={styles.time} onEnd={() => void handIn(true)}>
          {left => left}
        </TimeLeft>
      }
      footer={
        <Buttons>
          <Button kind="soft" disabled={!place} onPress={() => go(place - 1)}>
            上一题
          </Button>
          {isLast || !open ? (
            <Button onPress={() => handIn()}>交卷</Button>
          ) : (
            <Button onPress={() => go(place + 1)}>下一题</Button>
          )}
        </Buttons>
      }
    >
      <Card>
        <AdaptorText style={styles.place}>
          第 {place + 1} 题，共 {questions.length} 题
        </AdaptorText>
        <AdaptorText role="heading" style={styles.title}>
          {title}
        </AdaptorText>
        <View role="radiogroup" aria-label={title} style={styles.options}>
          {options.map((option, index) => {
            // An unanswered question holds a negative number, which equals no index, so no option
            // is marked.
            const on = answers[place] === index;
            return (
              <Press
                key={option}
                role="radio"
                aria-checked={on}
                style={[styles.option, on && {borderColor: colours.accentStrong, backgroundColor: colours.accentSoft}]}
                onPress={() => choose(index)}
              >
                <AdaptorText style={[styles.text, on && {color: colours.accentStrong}]}>{option}</AdaptorText>
              </Press>
            );
          })}
        </View>
      </Card>
    </Page>
  );
}

/**
 * An option has its border from the start and a choice changes only the colours, so the text
 * doesn't shift when it is marked.
 */
const styles = StyleSheet.create({
  time: {paddingRight: 16, fontSize: type.text, color: colours.soft},
  place: {fontSize: type.side, color: colours.faint},
  title: {marginTop: 8, fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink},
  options: {gap: 10, marginTop: 20},
  option: {
    alignItems: 'flex-start',
    minHeight: space.row,
    paddingHorizontal: space.padding,
    borderRadius: space.radius,
    borderWidth: 1.5,
    borderColor: colours.hairline,
  },
  text: {fontSize: type.body, lineHeight: 24, color: colours.ink},
});
