/*
 * Lets a user write and publish a topic, a long article or a short 来稿 through one form, whose kind
 * follows from the board and `isLong`. Boards and tags are loaded first. The form then joins two
 * sources of state: texts kept as drafts by kind and board, and a TopicForm with charts, pictures
 * and choices. Drafts are cleared only after sending has succeeded. A topic can also move to the
 * rich editor, which leads back here with `isLong` set.
 */
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {linkTo} from '../../entrance/links/index.ts';
import {ChartRow, phoneBound} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {useOwnPage} from '../../ground/kit/useOwnPage.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {MediaView, shareManger, useMediaDraft} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {loadBoard, loadBoards} from './boards.ts';
import {Config} from './Config.ts';
import {fateKindOf} from './fateKinds.tsx';
import {inOneLine} from '../../../markup/inOneLine.ts';
import {typed} from '../../../markup/typed.ts';
import {withBreaks} from './markup.ts';
import type {Board} from './records.ts';
import {TopicChoices} from './TopicChoices.tsx';
import {TopicForm} from './TopicForm.ts';
import {Written} from '../../ground/editor/Written.tsx';

/**
 * The input takes no more characters than this, and the counter below it shows the same number.
 */
const SUBJECT = 60;
/**
 * Two lines at the lineHeight of 26 in the subject style; the two have to change together.
 */
const TWO_LINES = 52;
const PICTURES = 9;
const RULES = {qId: 5978339, title: '来稿说明'};

/** An article is a short reading of some charts, and nothing besides. */
const kinds = {
  topic: {
    title: '发主题',
    draft: 'topic',
    content: 10_000,
    placeholder: '写下您想说的。附上盘和前因后果，更容易得到回应。',
  },
  /** Written in the editor, from which its writer comes here. */
  long: {title: '发文章', draft: 'long', content: 100_000, placeholder: ''},
  article: {title: '写来稿', draft: 'article', content: 500, placeholder: '附上您的盘，讲讲它后来怎样应验'},
};

/**
 * The request for tags starts before the boards are loaded and is awaited only at the end, so
 * neither waits for the other. Its failure is caught at once and gives an empty list, while a
 * failure of the boards rejects the whole load.
 */
async function load(gid?: number) {
  // Without tags one can write all the same.
  const tags = ask('easyTopicAction', 'getTags').catch(() => ({tags: []}));
  const board = await loadBoard(gid);
  // The board for 来稿 is not offered as a choice, since its texts have a form and a limit of their
  // own.
  const all = (await loadBoards()).filter(each => each.gid !== Config.toGao.gid);
  // The comparison is by identity. A board that is not in the list, such as the one just filtered
  // out, becomes the only choice, so the current board is among those offered in either case.
  return {board, boards: all.includes(board) ? all : [board], tags: (await tags).tags.map(({text}) => text)};
}

/** The page for writing a topic. The text outlives the page. */
export function PostingPage() {
  const {gid, forumId, isLong, topicType} = usePageData<'postingPage'>();
  // Whatever is no number becomes 0: '3' gives 3, while undefined gives NaN and then 0.
  return <Posting gid={gid} forumId={forumId} isLong={isLong} topicType={Number(topicType) || 0} />;
}

/**
 * Needs no page data: the gid in Config.toGao is what makes kindOf choose the article.
 */
export const ReleaseArticlePage = () => <Posting {...Config.toGao} />;

type PostingProps = {gid?: number; forumId?: number; isLong?: boolean; topicType?: number};

/**
 * The title is needed before a board is loaded, so it follows from the given gid; the form works
 * out its kind again from the loaded board. Without a gid the choice is left to loadBoard.
 */
const Posting = ({gid, forumId, isLong, topicType}: PostingProps) => (
  <LoadedPage
    title={kindOf(gid, isLong).title}
    load={() => load(gid && Number(gid))}
    failure="没有连上网络，暂时不能发布"
  >
    {loaded => <Form {...loaded} forumId={forumId} isLong={isLong} topicType={topicType} />}
  </LoadedPage>
);

/**
 * The board comes before `isLong`: on the board for 来稿 a text is an article even if both apply.
 * The form compares the result by identity, so it has to be one of the objects in `kinds`.
 */
const kindOf = (gid?: number, isLong = false) =>
  gid === Config.toGao.gid ? kinds.article : isLong ? kinds.long : kinds.topic;

type FormProps = Omit<PostingProps, 'gid'> & {board: Board; boards: readonly Board[]; tags: readonly string[]};

const Form = observer(function Form({board, boards, forumId, isLong = false, topicType, tags}: FormProps) {
  // Drafts hang on the gid of the loaded board, so a page that was opened without one finds them
  // too.
  const {gid} = board;
  const kind = kindOf(gid, isLong);
  const isArticle = kind === kinds.article;
  const fateKind = fateKindOf(topicType);
  // Made once per mount; a later change of the props doesn't reach it.
  const [form] = useState(() => new TopicForm(board, kind.draft, forumId, topicType, boards));
  const {price} = form.terms;
  // The name joins kind and part, as in topicSubject and longSubject, so a topic and a long
  // article on one board don't overwrite each other. writeLong and forgetBegun put the same names
  // together by themselves and have to follow any change. The third value is called once the text
  // is out.
  const [subject, setSubject, subjectSent] = useDraft(`${kind.draft}Subject`, gid);
  const [content, setContent, contentSent] = useDraft(`${kind.draft}Content`, gid);
  // Goes out only with form.send. A long article is sent without it, and its choices offer no
  // field for it.
  const [paid, setPaid, paidSent] = useDraft(`${kind.draft}Paid`, gid);

  // Those of an article lie in its text.
  const picturesSent = useMediaDraft(form.pictures, kind === kinds.topic ? 'topicPictures' : undefined, gid);

  // Either false or the words to show. Content of nothing but white space counts as missing.
  const noContent = !content.trim() && '请写下内容';
  // The text comes before its title.
  const noSubject = !noContent && !subject.trim() && '请写个标题';

  const page = useOwnPage();

  // The order matters: a failed upload or request jumps to the catch before any draft is cleared,
  // so the text is still there for another try.
  async function send() {
    if (!(await phoneBound())) return;
    try {
      const topicId = await (isLong ? form.sendLong(subject, content) : form.send(subject, content, paid));
      subjectSent();
      contentSent();
      paidSent();
      picturesSent();
      form.forget();
      Toast.show('已发布');
      // Replacing the page keeps the way back from leading to a form that has already been sent.
      if (!isLong) return page.replace('topicPage', {topicId});
      // Stands before both ways of leaving, so the topic's drafts are also cleared if another page
      // has been opened on top meanwhile.
      await forgetBegun(gid);
      // The editor lies below.
      if (!page.isOnTop()) return page.leave(2);
      // Closes this page first, so that the topic then takes the place of the editor below. The
      // other way round the topic itself would be closed.
      router.pop();
      router.replace('topicPage', {topicId});
    } catch (failure) {
      // A cancelled sending ends without a message and with its drafts kept.
      if (isCancelled(failure)) return;
      // The request has told why; an upload leaves that to its caller.
      const {message, told} = failure as Error & {told?: boolean};
      if (!told) Toast.show(message || '上传失败，请重试');
    }
  }

  // A long article is only displayed here, as it is written in the editor; the other kinds get
  // input fields. A question from a picked chart becomes the title only while that is blank, so it
  // doesn't replace typed words.
  return (
    <Page
      title={fateKind?.title ?? kind.title}
      right={<Menu rows={[{text: '在电脑上写', onPress: () => sendToComputer(gid)}]} />}
      footer={
        <Button sends onPress={send}>
          {price ? `发布，读全文 ${coinText(price)}` : '发布'}
        </Button>
      }
    >
      {isLong && (
        <Lacking words={noContent || noSubject}>
          <Written subject={subject} html={content} />
        </Lacking>
      )}
      {!isLong && (
        <Card>
          <TitleInput value={subject} onChange={setSubject} />
          <Lacking words={noSubject} />
          <Lacking words={noContent}>
            <Input
              multiline
              value={content}
              onChangeText={setContent}
              placeholder={fateKind?.placeholder(board.name) ?? kind.placeholder}
              aria-label="内容"
              maxLength={kind.content}
              style={styles.content}
            />
          </Lacking>
          {isArticle ? (
            <AdaptorText style={styles.count}>
              {content.length}/{kind.content}
            </AdaptorText>
          ) : (
            <MediaView list={form.pictures} most={PICTURES} kind="any" />
          )}
        </Card>
      )}
      {kind === kinds.topic && (
        <Rows>
          <Row title="写长文章" note="可以排版，图文混排" onPress={() => void writeLong(gid, subject, content, form)} />
        </Rows>
      )}
      <Charts form={form} onPicked={question => subject.trim() || setSubject(question)} />
      {isArticle ? (
        <Rows>
          <Row title={RULES.title} onPress={() => void gotoNamed('usualQuestionDetail', RULES)} />
        </Rows>
      ) : (
        <TopicChoices
          form={form}
          boards={boards}
          tags={tags}
          paid={isLong ? undefined : {text: paid, onChange: setPaid}}
        />
      )}
      <AdaptorText style={styles.hint}>没写完也可以离开，内容会保留</AdaptorText>
    </Page>
  );
});

/** The title is one paragraph, though it may take two lines. */
function TitleInput({value, onChange}: {value: string; onChange(text: string): void}) {
  // Browsers give a text no more lines by themselves.
  const [height, grow] = useState(0);
  // The field grows with its text but not below two lines: a content height of 30 gives 52, one of
  // 78 gives 78. Each change passes through inOneLine, because a multiline input also accepts line
  // breaks.
  return (
    <>
      <Input
        multiline
        value={value}
        onChangeText={text => onChange(inOneLine(text))}
        placeholder="标题"
        aria-label="标题"
        maxLength={SUBJECT}
        onContentSizeChange={({nativeEvent}) => grow(nativeEvent.contentSize.height)}
        style={[styles.subject, styles.subjectInput, {height: Math.max(TWO_LINES, height)}]}
      />
      <View style={styles.subjectEnd}>
        <AdaptorText style={styles.count}>
          {value.length}/{SUBJECT}
        </AdaptorText>
      </View>
    </>
  );
}

/** The same page in a browser, for people who would rather type on a keyboard. */
const sendToComputer = (gid: number) =>
  shareManger.showShareModal({
    title: '发主题',
    desc: '在电脑的浏览器里打开，登录后写',
    webpageUrl: DomainUtil.getUrl(`/?${linkTo('postingPage', {gid})}`),
  });

/** Whether the words of a topic have gone on as an article. */
const BEGUN = 'longBegun';

/** The typed text goes on in the editor, unless another text waits there. Its draft stays until the article is out. */
async function writeLong(gid: number, subject: string, content: string, {charts, choices}: TopicForm) {
  const {draft} = kinds.long;
  const waiting = await Promise.all([`${draft}Subject`, `${draft}Content`].map(name => drafts.get<string>(name, gid)));
  // Without content nothing is carried over, not even a title; that stays in the topic's own
  // draft.
  if (content && !waiting.some(Boolean)) {
    drafts.firmWind(`${draft}Subject`, subject, gid);
    // `typed` has to come first: it keeps signs such as < readable as words, and the breaks added
    // after it must remain markup.
    drafts.firmWind(`${draft}Content`, withBreaks(typed(content)), gid);
    drafts.save(`${draft}Charts`, charts, gid);
    drafts.save(`${draft}Choices`, choices, gid);
    // Records that the topic's words went into this article, which forgetBegun looks for after
    // publishing.
    drafts.save(BEGUN, true, gid);
  }
  // The editor opens whether or not anything was carried over. `next` names this page with
  // `isLong` set, where the drafts of the same names are read again.
  router.replace('richEditorPage', {draft, id: gid, next: {page: 'postingPage', data: {gid, isLong: true}}});
}

/** The editor lies below the page that publishes, and has nothing more to show. */
async function forgetBegun(gid: number) {
  // Without the mark the article was begun by itself, and a topic being written on the same board
  // keeps its drafts.
  if (!(await drafts.get<boolean>(BEGUN, gid))) return;
  const {draft} = kinds.topic;
  const names = ['Subject', 'Content', 'Charts', 'Choices'].map(part => draft + part);
  // The mark goes too, or the next article on this board would clear the drafts of an unrelated
  // topic.
  for (const name of [...names, BEGUN]) drafts.clear(name, gid);
}

/** A post about a chart begins with what that was asked. */
const Charts = observer(function Charts({form, onPicked}: {form: TopicForm; onPicked(question: string): void}) {
  const pick = async () => {
    await form.pick();
    // The first chart in the form counts, not the newest. If picking leaves the form without
    // charts, nothing is handed on.
    const [chart] = form.charts;
    if (chart) onPicked(chart.desc);
  };
  return (
    <Rows>
      {form.charts.map(chart => (
        <View key={chart.id} style={styles.chart}>
          <View style={styles.grow}>
            <ChartRow chart={chart} onPress={null} />
          </View>
          <Press aria-label="移除此盘" onPress={() => form.removeChart(chart)}>
            <Sign icon={X} size={18} color={colours.soft} />
          </Press>
        </View>
      ))}
      <Row
        title="附上我的盘"
        note="看帖的人可以打开它"
        right={<Sign icon={Plus} size={20} color={colours.soft} />}
        onPress={() => void pick()}
      />
    </Rows>
  );
});

/**
 * Digits of equal width keep the counters from shifting while somebody types.
 */
const styles = StyleSheet.create({
  subject: {marginBottom: 8, fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  subjectInput: {marginBottom: 0, textAlignVertical: 'top'},
  subjectEnd: {paddingBottom: 10, borderBottomWidth: 1, borderColor: colours.hairline},
  content: {minHeight: 160, paddingVertical: 12, lineHeight: 26, textAlignVertical: 'top'},
  count: {fontSize: type.side, color: colours.faint, textAlign: 'right', fontVariant: ['tabular-nums']},
  chart: {flexDirection: 'row', alignItems: 'center'},
  grow: {flex: 1},
  hint: {padding: space.padding, fontSize: type.side, color: colours.faint, textAlign: 'center'},
});
