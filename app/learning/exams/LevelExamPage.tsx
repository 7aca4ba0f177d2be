/*
 * Loads how the user stands with one level exam and turns that into a page with a single sensible
 * next step. The reply goes through Exam to Footer and wayIn, which choose between seeing the
 * result, starting or resuming the paper, a disabled reason, and paying. A payment that ends well
 * calls onPaid, which is the loader's own reload, so the fresh reply and no local flag turns the
 * pay button into the start button. A paper that is with the judges replaces the whole page.
 */
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {COINS, payFor, purchase} from '../../money/payments/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Score} from './Score.tsx';
import {useSheets} from '../../people/levels/index.ts';

type Standing = Reply<'applyForEnterAppAction', 'getLevelExamData'>;

/** The exam of one level, from paying for it to its result. */
export function LevelExamPage() {
  const {examId = 0} = usePageData<'levelExamPage'>();
  // Used as the key of LoadedPage: when the value changes, React mounts the page anew and the
  // standing is fetched again instead of staying stale.
  const sheets = useSheets();
  return (
    <LoadedPage
      fresh
      key={sheets}
      load={() => ask('applyForEnterAppAction', 'getLevelExamData', {examId})}
      failure="认证没有打开，请检查网络"
      title="等级认证"
    >
      {(standing, again) => <Exam {...standing} onPaid={again} />}
    </LoadedPage>
  );
}

type ExamProps = Standing & {onPaid(): Promise<void>};

/**
 * An opened paper can be resumed and a paid one begun, so either is enough. The notes, the footer
 * and wayIn share this test and therefore agree.
 */
const mayStart = ({proExamPaper, isPaid}: Standing) => proExamPaper.isOpen || isPaid;

function Exam(exam: ExamProps) {
  const {proExamPaper: paper, whyNot} = exam;
  const {examPaper, isPass, isInReview, score} = paper;
  const {examType, passMark} = examPaper;
  // Must stay above the early return for isInReview, because React needs the same hooks to run on
  // every render.
  const [hasRead, read] = useState(false);
  if (isInReview) return <InReview {...paper} />;
  return (
    <Page title={examType} name="等级考试描述页" footer={<Footer {...exam} />}>
      {score !== undefined && <Score examType={examType} score={score} passMark={passMark} isPass={isPass} />}
      {!isPass && <About {...paper} />}
      {!isPass && (
        <Card title="考核须知">
          {notes(examPaper.count).map(note => (
            <AdaptorText key={note} style={styles.text}>
              {note}
            </AdaptorText>
          ))}
          {!mayStart(exam) && !whyNot && (
            <CheckBox
              isChecked={hasRead}
              onClick={() => read(!hasRead)}
              rightText="我已阅读考核须知"
              lacks={!hasRead && '请先阅读考核须知'}
            />
          )}
        </Card>
      )}
    </Page>
  );
}

type Paper = Standing['proExamPaper'];

/**
 * Call this only for a paper that has been handed in: the id is asserted to exist, and the callers
 * check isInReview, isPass or a known score first.
 */
const openResult = ({userExamPaperId}: Paper) =>
  void gotoCheck('examResultsPage', undefined, {userExamPaperId: userExamPaperId!});

const InReview = (paper: Paper) => (
  <Page title={paper.examPaper.examType} footer={<Button onPress={() => openResult(paper)}>查看试卷</Button>}>
    <EmptyState text="已经交卷，评委正在看您写的部分。结果会发消息给您，一般需要 1 到 3 个工作日。" />
  </Page>
);

const About = ({examPaper: {examTime, count, passMark}, getExamNum}: Paper) => (
  <Card title="这场考试">
    <Tiles>
      <Figure value={examTime} unit=" 分钟" label="答题时间" />
      <Figure value={count} unit=" 题" label="题目" />
      <Figure value={passMark} unit=" 分" label="通过" />
      <Figure value={getExamNum} unit=" 次" label="本期剩余" />
    </Tiles>
  </Card>
);

/** The way on, and beside it what has become of the last try. */
function Footer(exam: ExamProps) {
  const {level, proExamPaper: paper} = exam;
  if (paper.isPass)
    return (
      <Buttons>
        <Button kind="soft" onPress={() => openResult(paper)}>
          查看试卷
        </Button>
        <Button onPress={() => void gotoCheck('certificatePage', undefined, {level})}>查看证书</Button>
      </Buttons>
    );
  // Comments on the last try are offered only while no new try is open or paid. The test is
  // against undefined, so a score of 0 still counts as a try.
  return (
    <Buttons>
      {paper.score !== undefined && !mayStart(exam) && (
        <Button kind="soft" onPress={() => openResult(paper)}>
          看评语
        </Button>
      )}
      {wayIn(exam)}
    </Buttons>
  );
}

function wayIn(exam: ExamProps) {
  const {proExamPaper, whyNot, price} = exam;
  const {examId} = proExamPaper.examPaper;
  // Comes before whyNot, so a paper that is already open or paid stays reachable even if a reason
  // against a new try is given.
  if (mayStart(exam))
    return (
      <Button onPress={() => void gotoCheck('examPage', undefined, {examId})}>
        {proExamPaper.isOpen ? '继续作答' : '开始考试'}
      </Button>
    );
  if (whyNot) return <Button disabled>{whyNot}</Button>;
  return (
    <Button sends onPress={() => buy(exam)}>
      {price ? `支付 ${yuanText(price)}` : '免费参加'}
    </Button>
  );
}

/**
 * Pays with money when there is a price and otherwise settles the order through purchase. Only the
 * end 'paid' leads to the toast and the reload. An unfinished payment with a price shows no
 * message from here, while a failed free order does.
 */
async function buy({level, price, proExamPaper, onPaid}: ExamProps) {
  const {examId, examType} = proExamPaper.examPaper;
  const busType = 'LevelExamPayBus';
  const order = {level, orderName: examType, orderPrice: price};
  // The page to open if the payment is only heard of when the app starts again.
  const next = {gotoPageName: 'levelExamPage', gotoPageData: {examId}};
  // There is nothing to choose where nothing is paid.
  const {end} = price ? await payFor({busType, payData: {...order, ...next}}) : await purchase(COINS, busType, order);
  if (end === 'paid') {
    Toast.show('可以开始了，打开试卷后计时');
    onPaid();
  } else if (!price) Toast.show('没有办成，请再试一次');
}

/**
 * The second note depends on the length of the paper: 6 questions give the text about choice
 * questions, 5 give the one about full readings. The texts also serve as React keys, so no two may
 * be equal.
 */
const notes = (count: number) => [
  '打开试卷后开始计时，中途离开不会停；时间到会自动交卷。',
  count > 5
    ? '选择题当场判分，多选题没有选错、只是漏选，得一半分；断卦题由评委打分并写评语。'
    : '每道题都是一份完整的解读，由同级以上的大师评阅。',
  '请独立作答。抄来的解读，评委看得出来。',
  '每次付费考一次，没有通过不退费。',
];

const styles = StyleSheet.create({
  text: {marginBottom: 8, fontSize: type.text, lineHeight: 24, color: colours.soft},
});
