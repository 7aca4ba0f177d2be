/*
 * Leads a user through the entry papers to being admitted as a master, or through one paper again
 * when isAgain is set. Each load brings the standing of both papers; Papers finds the first one
 * not passed, and Next turns it into the button for starting, resuming, paying or entering. The
 * first standing is remembered, so that a later load can tell which paper has just been handed in
 * and show its score on top.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {payFor} from '../../money/payments/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/shell/Toast.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {Score} from './Score.tsx';
import {RuleLink} from '../../community/question/index.ts';
import {useSheets} from '../../people/levels/index.ts';

type Standing = Reply<'applyForEnterAppAction', 'getNewEnterAppData'>;
type Paper = Standing['proExamPaper'];

/** The way to answering questions: two papers, and then one is a master. */
export function StartExamPage() {
  const sheets = useSheets();
  // Lives outside the keyed LoadedPage and so survives its remounts. Kept inside, it would be lost
  // with each new key and there would be nothing to compare with.
  const [atFirst, remember] = useState<Standing>();
  return (
    <LoadedPage
      fresh
      key={sheets}
      load={async () => {
        const standing = await ask('applyForEnterAppAction', 'getNewEnterAppData');
        // Only the first reply is stored; overwriting it later would make every comparison in
        // justSat come out equal.
        if (!atFirst) remember(standing);
        return standing;
      }}
      failure="考核没有打开，请检查网络"
      title="大师入驻"
    >
      {standing => <Papers standing={standing} justSat={justSat(standing, atFirst)} />}
    </LoadedPage>
  );
}

/** The paper that was handed in since the page was opened. */
function justSat({creExamPaper, proExamPaper}: Standing, atFirst = {creExamPaper, proExamPaper} as Standing) {
  if (creExamPaper.userExamPaperId !== atFirst.creExamPaper.userExamPaperId) return creExamPaper;
  return proExamPaper.userExamPaperId === atFirst.proExamPaper.userExamPaperId ? undefined : proExamPaper;
}

/**
 * The last score and the tries left are added on a second line only for a paper that was tried and
 * not passed. A score of 0 counts as a try.
 */
function noteOf({examPaper, isPass, score, getExamNum}: Paper) {
  const {count, examTime, passMark} = examPaper;
  const rules = `${count} 题 · ${examTime} 分钟 · ${passMark} 分通过`;
  return isPass || score === undefined ? rules : `${rules}\n上次 ${score} 分 · 今天还有 ${getExamNum} 次`;
}

async function enter() {
  if (!(await ask('applyForEnterAppAction', 'updateNewEnterState', {}, {busy: true}).catch(() => undefined))) return;
  // The admission is already done at this point, so a failed refresh of the user data is swallowed
  // and the welcome still follows.
  await userZyDataStore.getUserData().catch(() => {});
  Toast.show('欢迎入驻，现在可以回答问题了');
  router.goBack();
}

function Papers({standing, justSat: sat}: {standing: Standing; justSat?: Paper}) {
  const {proExamPaper, creExamPaper, isAgain, isAdmitted, fee} = standing;
  const [hasRead, read] = useState(false);
  // The order matters, as next is the first paper not yet passed, or undefined when none is left.
  // Under isAgain proExamPaper is not in the list, so next can never equal it, and both its fee
  // and the checkbox fall away.
  const papers = isAgain ? [creExamPaper] : [proExamPaper, creExamPaper];
  const next = papers.find(({isPass}) => !isPass);
  return (
    <Page
      title={isAgain ? '礼仪考核' : '大师入驻'}
      name="大师入驻开始考试页"
      footer={<Next paper={next} isAdmitted={isAdmitted} fee={next === proExamPaper ? fee : 0} />}
    >
      {sat?.score !== undefined && (
        <Score
          {...sat.examPaper}
          score={sat.score}
          isPass={sat.isPass}
          note={sat.isPass && next ? `下一步：${next.examPaper.examType}，免费` : undefined}
        />
      )}
      {!sat && (
        <Card title={isAgain ? '请重新通过礼仪考核' : isAdmitted ? '您已经入驻' : '通过两项考核，就能回答问题'}>
          <AdaptorText style={styles.text}>
            {isAgain
              ? '您的诚信分偏低，暂时不能回答占问。重新通过礼仪考核后就能回答；悬赏和一对一要等诚信分回到 60 分。'
              : '有人把要紧的事托付给您看，所以请先让我们知道：您会断卦，也会待人。题目每次不同，中途离开可以回来接着答，时间照常计算。多选题漏选得一半分，选错不得分。'}
          </AdaptorText>
          {next === proExamPaper && !next.isOpen && (
            <View style={styles.notice}>
              <CheckBox
                isChecked={hasRead}
                onClick={() => read(!hasRead)}
                rightText="我已阅读考核须知"
                lacks={!hasRead && UNREAD}
              />
            </View>
          )}
        </Card>
      )}
      <Rows>
        {papers.map(paper => (
          <Row
            key={paper.examPaper.examId}
            title={paper.examPaper.examType}
            note={noteOf(paper)}
            value={paper.isPass ? '已通过' : paper.score === undefined ? undefined : '未通过'}
          />
        ))}
      </Rows>
      <Rows>
        {isAdmitted ? (
          <Row title="大师资料" note="简介和擅长的类别" onPress={open('personProfilePage')} />
        ) : (
          <Row title="入驻资料" note="先写好简介，入驻后别人就能看到" onPress={open('masterBeginApply')} />
        )}
        <Row title="实名认证" note="照片只有您和审核人员能看到" onPress={open('identityVerifyImagePage')} />
      </Rows>
      <Card title="平台规则">
        <AdaptorText style={styles.text}>
          如实说明依据，不恐吓，不推销化解；不索要联系方式和线下付款；保护求测人的隐私；涉及疾病、法律和安全，先请对方求助专业人士。
        </AdaptorText>
        <AdaptorText style={styles.rules}>
          {isAdmitted ? '全文见' : '入驻即表示同意'}
          <RuleLink rule="conduct" />与<RuleLink rule="rewardRules" />
        </AdaptorText>
      </Card>
    </Page>
  );
}

/**
 * Returns a handler instead of navigating at once, so it can be called while rendering.
 */
const open = (page: 'personProfilePage' | 'masterBeginApply' | 'identityVerifyImagePage') => () => void gotoCheck(page);

const UNREAD = '请先阅读考核须知';

type NextProps = {paper?: Paper; isAdmitted: boolean; fee: number};

function Next({paper, isAdmitted, fee}: NextProps) {
  // Without a paper left, the two cases differ only in admission: those already in are shown the
  // levels, the others may enter.
  if (!paper && isAdmitted) return <Button onPress={() => void gotoCheck('levelProloguePage')}>看看大师等级</Button>;
  if (!paper) return <Button onPress={enter}>同意规则并入驻</Button>;
  const {examPaper, isOpen, getExamNum, score} = paper;
  // An open paper can be resumed even with no tries left, so isOpen is asked first.
  if (!isOpen && !getExamNum) return <Button disabled>明天再来</Button>;
  const word = isOpen
    ? '继续作答'
    : score === undefined
      ? `开始${examPaper.examType}`
      : `再考一次${examPaper.examType}`;
  const start = async () => {
    // Evaluated from left to right: an open paper or one without a fee skips the payment, and
    // otherwise the exam opens only if paid returns true.
    if (isOpen || !fee || (await paid(examPaper, fee)))
      await gotoCheck('examPage', undefined, {examId: examPaper.examId});
  };
  return (
    <Button sends onPress={start}>
      {fee && !isOpen ? `${word} · ${yuanText(fee)}` : word}
    </Button>
  );
}

/**
 * Unlike a level exam, which is reloaded after payment and started by a second press, this only
 * reports whether the payment went through, and start then opens the paper directly. Any other end
 * counts as not paid.
 */
async function paid({examType: name}: Paper['examPaper'], price: number) {
  const payData = {level: 0, orderName: name, orderPrice: price, gotoPageName: 'startExamPage'};
  const {end} = await payFor({busType: 'LevelExamPayBus', payData});
  return end === 'paid';
}

const styles = StyleSheet.create({
  notice: {marginTop: 12},
  text: {fontSize: type.text, lineHeight: 26, color: colours.soft},
  rules: {marginTop: 8, fontSize: type.side, lineHeight: 18, color: colours.soft},
});
