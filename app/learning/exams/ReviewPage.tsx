/*
 * Takes a judge's marks and written comment for one paper and sends them. The page first asks
 * whether the user may judge this paper and shows the form only then. The comment is kept as a
 * draft under the paper's id, while the marks live only in component state. A successful
 * submission clears the draft, announces the paper's id to the results page and goes back.
 */
import {useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask, Refused} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {REVIEWED} from './ResultsPage.tsx';

const LONGEST = 500;

/**
 * The position ties each criterion to its entry in scores, and the name is sent along with the
 * mark. Five criteria of up to 20 make at most 100.
 */
const criteria = [
  ['断语准确', '结论明确，与卦象相符'],
  ['格式规范', '用神、旺衰、动变、应期都说到'],
  ['易理正确', '取用和生克没有错误'],
  ['个人表达', '求测人看得懂，语气得体'],
  ['基础理论', '能说出这样断的道理'],
] as const;

/** A whole number from 0 to 20, as it is written. */
const isScore = (text: string) => /^(\d|1\d|20)$/.test(text);

function faultOf(score: string) {
  if (isScore(score)) return undefined;
  return score ? '最多 20 分' : '每项 0 到 20 分';
}

/** Lets a juror judge a paper. */
export function ReviewPage() {
  const {userExamPaperId: id = 0} = usePageData<'submitCommentsPage'>();
  // A paper that the user may not judge is turned into a rejection, so LoadedPage deals with it as
  // with a failed load and the form is never rendered.
  const load = async () => {
    const {mayComment} = await ask('userExamPapers', 'getExamPapersData', {id});
    return mayComment || Promise.reject(new Refused({succText: '这份试卷不用您评阅'}, false));
  };
  return (
    <LoadedPage load={load} failure="试卷没有打开" title="评阅试卷">
      {() => <Review userExamPaperId={id} />}
    </LoadedPage>
  );
}

function Review({userExamPaperId}: {userExamPaperId: number}) {
  // Kept as text, so an empty field differs from a 0.
  const [scores, setScores] = useState<string[]>(() => criteria.map(() => ''));
  const [comment, setComment, sent] = useDraft('review', userExamPaperId);
  const isScored = scores.every(isScore);
  // Fields without a valid mark count as 0 in the sum: 18, 15, 20, 19 and an empty one make 72.
  // The button names the sum only once isScored holds.
  const total = scores.reduce((sum, score) => sum + (isScore(score) ? Number(score) : 0), 0);

  async function submit() {
    if (!(await confirm({title: `给 ${total} 分？`, content: '提交后不能修改', action: '提交'}))) return;
    const detailedScores = JSON.stringify(criteria.map(([name], index) => ({name, score: Number(scores[index])})));
    const review = {userExamPaperId, comment, detailedScores};
    const options = {busy: true, draft: {place: ['review', userExamPaperId] as const}};
    // A failed request ends here, before the draft is marked as sent, so the judge stays on the
    // form with everything still filled in.
    if (!(await ask('userExamPapers', 'saveComment', review, options).catch(() => undefined))) return;
    sent();
    // Emitted only after saving has succeeded, since the listener fetches the paper again and
    // should find the new comment.
    emitter.emit(REVIEWED, userExamPaperId);
    router.goBack();
    Toast.show('谢谢您的评阅');
  }

  // An empty field carries lacks but no error, so a fresh form does not open full of complaints.
  // Input is stripped to digits, and with() returns a copy, which React needs to notice the
  // change.
  return (
    <Page
      title="评阅试卷"
      footer={
        <Button sends onPress={submit}>
          {isScored ? `提交 ${total} 分` : '提交'}
        </Button>
      }
    >
      <Card title="每项 0 到 20 分" lines>
        {criteria.map(([name, note], index) => (
          <Field
            key={name}
            inline
            label={name}
            note={note}
            value={scores[index]}
            onChangeText={text => setScores(scores.with(index, text.replace(/\D/g, '')))}
            keyboardType="number-pad"
            maxLength={2}
            placeholder="0–20"
            error={scores[index] ? faultOf(scores[index]) : undefined}
            lacks={faultOf(scores[index])}
          />
        ))}
      </Card>
      <Card>
        <Field
          label="评语"
          counts
          multiline
          value={comment}
          onChangeText={setComment}
          maxLength={LONGEST}
          lacks={!comment.trim() && '请写下评语'}
          placeholder="好在哪里，还缺什么"
        />
      </Card>
    </Page>
  );
}
