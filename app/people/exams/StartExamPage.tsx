/*
 * Shows how far a user has come with the two entrance papers and leads to the next step. The page
 * loads the standing, the list shows both papers, and the footer either starts the next paper or,
 * once both are passed, admits the user. Papers are answered on examPage, which reports back
 * through the answerSheetDone event; each such event loads the standing again.
 */
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../account/index.ts';

type Standing = Reply<'applyForEnterAppAction', 'getNewEnterAppData'>;
type Paper = Standing['proExamPaper'];

/** The way to answering questions: two papers, and then one is a master. */
export function StartExamPage() {
  // Serves as the key of LoadedPage: a new number mounts it afresh, which runs load again and
  // replaces the old standing.
  const [sheets, setSheets] = useState(0);
  // This page stays mounted beneath the exam, so it hears the event there. Removing the listener
  // on unmount keeps a closed page from being counted up.
  useEffect(() => {
    const done = emitter.addListener('answerSheetDone', () => setSheets(count => count + 1));
    return () => done.remove();
  }, []);
  return (
    <LoadedPage
      key={sheets}
      load={() => ask('applyForEnterAppAction', 'getNewEnterAppData')}
      failure="考核没有打开，请检查网络"
      title="大师入驻"
    >
      {standing => <Papers {...standing} />}
    </LoadedPage>
  );
}

/**
 * Builds the line under a paper's name. With 20 questions, 30 minutes, a mark of 60, a last score
 * of 50 and 2 tries left it reads "20 题 · 30 分钟 · 60 分通过 · 上次 50 分 · 今天还有 2 次". A passed paper
 * ends after the rules. The score is compared with undefined, so a score of 0 is still shown.
 */
function noteOf({examPaper, isPass, score, getExamNum}: Paper) {
  const {count, examTime, passMark} = examPaper;
  const rules = `${count} 题 · ${examTime} 分钟 · ${passMark} 分通过`;
  if (isPass) return rules;
  return `${rules}${score === undefined ? '' : ` · 上次 ${score} 分`} · 今天还有 ${getExamNum} 次`;
}

function Papers({proExamPaper, creExamPaper}: Standing) {
  const isDone = proExamPaper.isPass && creExamPaper.isPass;
  // The first paper comes before the second: creExamPaper is offered only when proExamPaper is
  // passed. When both are passed this value goes unused, as the footer shows the admission
  // instead.
  const next = proExamPaper.isPass ? creExamPaper : proExamPaper;
  // A refused or failed request leaves the user on the page, free to press again. Once it went
  // through, the user data is fetched before the page closes, so that the pages behind can know
  // the new master; a failure there is ignored, because the admission itself is done.
  const enter = async () => {
    if (!(await ask('applyForEnterAppAction', 'updateNewEnterState', {}, {busy: true}).catch(() => undefined))) return;
    await userZyDataStore.getUserData().catch(() => {});
    Toast.show('欢迎入驻，现在可以回答问题了');
    router.goBack();
  };
  const start = () => void gotoCheck('examPage', undefined, {species: next.examPaper.examId});
  // An open paper can be continued even with no tries left: isOpen with getExamNum 0 gives an
  // active "继续作答". Only a paper that is neither open nor has tries left disables the button and
  // shows "明天再来".
  const word = next.isOpen ? '继续作答' : `开始${next.examPaper.examType}`;
  return (
    <Page
      title="大师入驻"
      name="大师入驻开始考试页"
      footer={
        isDone ? (
          <Button onPress={enter}>同意平台规则并入驻</Button>
        ) : (
          <Button disabled={!next.isOpen && !next.getExamNum} onPress={start}>
            {next.isOpen || next.getExamNum ? word : '明天再来'}
          </Button>
        )
      }
    >
      <Card title="通过两项考核，就能回答问题">
        <AdaptorText style={styles.text}>
          有人把要紧的事托付给您看，所以请先让我们知道：您会断卦，也会待人。考核免费，题目每次不同，中途退出可以继续作答，时间照常计算。
        </AdaptorText>
      </Card>
      <Rows>
        {[proExamPaper, creExamPaper].map(paper => (
          <Row
            key={paper.examPaper.examId}
            title={paper.examPaper.examType}
            note={noteOf(paper)}
            value={paper.isPass ? '已通过' : '未通过'}
          />
        ))}
      </Rows>
      <Card title="平台规则">
        <AdaptorText style={styles.text}>
          如实说明依据，不恐吓，不推销化解；不索要联系方式和线下付款；保护求测人的隐私；涉及疾病、法律和安全，先请对方求助专业人士。
        </AdaptorText>
      </Card>
    </Page>
  );
}

const styles = StyleSheet.create({text: {fontSize: type.text, lineHeight: 26, color: colours.soft}});
