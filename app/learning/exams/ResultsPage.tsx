/*
 * Shows a handed-in paper with its outcome, its judges and their comments, the written answers and
 * the choice questions. The same reply serves the writer and the judges: role decides whose view
 * it is, and mayComment whether judging is offered. After a judgement, ReviewPage emits REVIEWED
 * with the paper's id; the listener here then raises a counter that keys the loader, and the paper
 * is fetched again.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {withTexts} from '../../ground/shell/languages/phrases.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {levelText} from '../../ground/kit/person/Avatar.tsx';
import {QuestionType} from './ExamSheet.ts';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Score} from './Score.tsx';
import {isPassed, stateWord} from './states.ts';

/**
 * Merges the event into the emitter's own interface, so that emitting and listening are checked
 * for a number as payload. The key must stay the same text as REVIEWED.
 */
declare module '../../ground/platform/emitter.ts' {
  interface Events {
    addComment: number;
  }
}

type Results = Reply<'userExamPapers', 'getExamPapersData'>;
/**
 * These types are picked out of the reply by index, so a change in the contract reaches the code
 * below through the type checker.
 */
type Paper = Results['userExamPapers'];
type Asked = Paper['questions'][number];
type Comment = Paper['examPapersComments'][number];

/** Sent with the paper's id when a juror has judged it. */
export const REVIEWED = 'addComment';
/**
 * The value of role that marks the reader as the paper's writer.
 */
const EXAMINEE = 0;

/** A paper that was handed in, for its writer and its judges. */
export function ResultsPage() {
  const {userExamPaperId: id = 0} = usePageData<'examResultsPage'>();
  const [reviews, setReviews] = useState(0);
  // Ignores judgements of other papers, since every listener hears the event. The functional
  // update keeps the count right without listing it as a dependency, and the cleanup removes the
  // old listener when id changes or the page goes.
  useEffect(() => {
    const reviewed = emitter.addListener(REVIEWED, about => about === id && setReviews(count => count + 1));
    return () => reviewed.remove();
  }, [id]);
  return (
    <LoadedPage
      key={reviews}
      load={async () => {
        const results = await withTexts('exams', ask('userExamPapers', 'getExamPapersData', {id}));
        return results;
      }}
      failure="试卷没有打开"
      title="考核结果"
    >
      {results => <Marked {...results} />}
    </LoadedPage>
  );
}

function Marked({userExamPapers: paper, role, mayComment}: Results) {
  const {id, levelName, level, score, passMark, state, time, user, questions, userList, examPapersComments} = paper;
  const isOwn = role === EXAMINEE;
  // Every question that is not WRITTEN lands among the choices, so none is dropped, but a new
  // question type would be shown as a choice question.
  const writing = questions.filter(isWritten);
  const choices = questions.filter(asked => !isWritten(asked));
  const review = () => void gotoCheck('submitCommentsPage', undefined, {userExamPaperId: id});
  const certificate = () => void gotoCheck('certificatePage', undefined, {level});
  // The writer's name is put before the time only for other readers; on one's own paper it would
  // say nothing new.
  const about = `${isOwn ? '' : `${user.name} · `}${timestampFormat(time)}`;
  // Judging takes the footer first. The certificate is offered only to the writer, and only with a
  // level and a passed state. Until a score exists, a plain card with the state stands where Score
  // would be. Comments are keyed by their author's id, which relies on one comment per judge.
  return (
    <Page
      title="考核结果"
      footer={
        mayComment ? (
          <Button onPress={review}>评分并写评语</Button>
        ) : (
          isOwn && level && isPassed(state) && <Button onPress={certificate}>查看证书</Button>
        )
      }
    >
      {score === undefined ? (
        <Card title={levelName}>
          <AdaptorText style={styles.side}>
            {stateWord(state)} · {about}
          </AdaptorText>
        </Card>
      ) : (
        <Score
          examType={levelName}
          score={score}
          passMark={passMark}
          isPass={isPassed(state)}
          note={`${passMark} 分通过 · ${about}`}
        />
      )}
      {userList.length > 0 && (
        <>
          <SectionHead onGround title="评委" note={`${examPapersComments.length}/${userList.length} 位已评`} />
          <Rows>
            {userList.map(juror => (
              <PersonRow
                key={juror.id}
                name={juror.name}
                picture={getAvatar(juror.active)}
                note={levelText(juror.level)}
              />
            ))}
          </Rows>
        </>
      )}
      {examPapersComments.map(comment => (
        <Review key={comment.user.id} {...comment} />
      ))}
      {writing.length > 0 && <SectionHead onGround title="断卦" />}
      {writing.map(asked => (
        <Answer key={asked.questionNum} {...asked} />
      ))}
      {choices.length > 0 && (
        <>
          <SectionHead onGround title="选择题" note={`答对 ${choices.filter(isRight).length}/${choices.length}`} />
          <Rows>
            {choices.map(asked => (
              <Row
                key={asked.questionNum}
                title={asked.content}
                note={asked.answerContent || '没有作答'}
                right={
                  <AdaptorText style={[styles.score, !asked.score && styles.missed]}>{scoreText(asked)}</AdaptorText>
                }
              />
            ))}
          </Rows>
        </>
      )}
    </Page>
  );
}

/**
 * The field is renamed to kind because type is already the imported set of font sizes.
 */
const isWritten = ({type: kind}: Asked) => kind === QuestionType.WRITTEN;
/**
 * Full marks only. A choice question worth 2 that earned 1 shows "1/2 分" and is left out of the
 * count of right answers, yet it is not red as a 0 is.
 */
const isRight = ({score, worth}: Asked) => score === worth;
/**
 * Before a question has been marked, only what it is worth can be told: worth 20 gives "满分 20",
 * and a score of 15 turns that into "15/20 分".
 */
const scoreText = ({score, worth}: Asked) => (score === undefined ? `满分 ${worth}` : `${score}/${worth} 分`);

/**
 * Joins the single marks into one line, such as "断语准确 18 · 格式规范 15". They arrive here as a list,
 * although ReviewPage sends them as JSON text.
 */
const Review = ({user, comment, totalScore, detailedScores}: Comment) => (
  <Card>
    <View style={styles.line}>
      <AdaptorText asWritten style={styles.name}>
        {user.name}
      </AdaptorText>
      <AdaptorText style={styles.score}>{totalScore} 分</AdaptorText>
    </View>
    <AdaptorText style={styles.answer}>{comment}</AdaptorText>
    <AdaptorText style={styles.side}>
      {detailedScores.map(({name, score}) => `${name} ${score}`).join(' · ')}
    </AdaptorText>
  </Card>
);

/**
 * The answer is trimmed, so one made of blanks alone reads as not answered.
 */
const Answer = (asked: Asked) => {
  const {questionNum, content, answerContent, comment} = asked;
  return (
    <Card>
      <View style={styles.line}>
        <AdaptorText style={styles.side}>第 {questionNum} 题</AdaptorText>
        <AdaptorText style={styles.score}>{scoreText(asked)}</AdaptorText>
      </View>
      <AdaptorText style={styles.content}>{content}</AdaptorText>
      <AdaptorText style={styles.answer}>{answerContent.trim() || '没有作答'}</AdaptorText>
      {comment !== undefined && <AdaptorText style={styles.comment}>评语：{comment}</AdaptorText>}
    </Card>
  );
};

/**
 * On a line with a name and a score the name may shrink and the score may not, so a long name
 * cannot squeeze the number. Rounded corners on a text with a background need overflow hidden to
 * be clipped on iOS.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  name: {flexShrink: 1, fontSize: type.text, fontWeight: '600', color: colours.ink},
  side: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  score: {flexShrink: 0, fontSize: type.text, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  missed: {color: colours.red},
  content: {marginTop: 6, fontSize: type.text, lineHeight: 24, color: colours.soft},
  answer: {marginVertical: 8, fontSize: type.body, lineHeight: 26, color: colours.ink},
  comment: {
    padding: 12,
    borderRadius: 8,
    fontSize: type.text,
    lineHeight: 24,
    color: colours.ink,
    backgroundColor: colours.ground,
    overflow: 'hidden',
  },
});
