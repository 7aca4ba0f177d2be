import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {type OwnRow, pickCharts} from '../../charts/mine/index.ts';
import {ChartRow} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {loadBoards} from './boards.ts';
import {markupOf} from './markup.ts';
import {type Board, recommendForumId, TOPICS_CHANGED} from './records.ts';

const SUBJECT = 60;
const CONTENT = 10_000;
const PICTURES = 9;
const CHARTS = 10;

/** Where a topic is written. What has been typed outlives the page. */
export const PostingPage = () => (
  <LoadedPage title="发主题" load={loadBoards} failure="没有连上网络，暂时不能发布">
    {boards => <Form boards={boards} />}
  </LoadedPage>
);

const Form = observer(function Form({boards}: {boards: readonly Board[]}) {
  const page = usePageData<'postingPage'>();
  // A link may name a board that is gone.
  const board = boards.find(({gid}) => gid === page.gid) ?? boards[0];
  const {gid} = board;
  const forums = board.forums.filter(({id}) => id !== recommendForumId);
  const [forumId, choose] = useState(page.forumId ?? forums[0]?.id);
  const [subject, setSubject, subjectSent] = useDraft('topicSubject', gid);
  const [content, setContent, contentSent] = useDraft('topicContent', gid);
  const [pictures] = useState(() => new MediaList());
  const [charts, setCharts] = useState<readonly OwnRow[]>([]);
  const [isAnonymous, hide] = useState(false);

  async function send() {
    try {
      const ids = await pictures.upload('topic');
      const {topicId} = await ask(
        'easyTopicAction',
        'addTopic',
        {
          bbsGid: gid,
          forumId,
          subject,
          content: markupOf(content),
          isAnonymous,
          attachIds: ids.join(','),
          paipanIds: charts.map(({id}) => id).join(','),
        },
        {busy: true},
      );
      subjectSent();
      contentSent();
      Toast.show('已发布');
      emitter.emit(TOPICS_CHANGED);
      router.replace('topicPage', {topicId});
    } catch (failure) {
      if (isCancelled(failure)) return;
      // The request has told why; an upload leaves that to its caller.
      const {message, told} = failure as Error & {told?: boolean};
      if (!told) Toast.show(message || '上传失败，请重试');
    }
  }

  async function pick() {
    const picked = await pickCharts({most: CHARTS, action: '放进帖子', own: true, chosen: charts});
    if (picked.length) setCharts(picked);
  }

  // Words are kept for the next time; pictures and charts are not.
  const leave = () => {
    if (!pictures.getLength() && !charts.length) return false;
    void confirm({title: '离开？', content: '文字会保留，图片和附盘不会', action: '离开'}).then(
      isSure => isSure && router.goBack(),
    );
    return true;
  };

  return (
    <Page
      title="发主题"
      onBack={leave}
      footer={
        <Button disabled={!subject.trim() || !content.trim()} onPress={send}>
          发布
        </Button>
      }
    >
      <Card>
        <Field value={subject} onChangeText={setSubject} placeholder="标题" maxLength={SUBJECT} counts />
        <Input
          multiline
          value={content}
          onChangeText={setContent}
          placeholder="写下您想说的。附上盘和前因后果，更容易得到回应。"
          aria-label="内容"
          maxLength={CONTENT}
          style={styles.content}
        />
        <MediaView list={pictures} most={PICTURES} kind="any" />
      </Card>
      <Card title="放在哪里">
        <Chips
          names={forums.map(({name}) => name)}
          chosen={forums.findIndex(({id}) => id === forumId)}
          onChoose={index => choose(forums[index].id)}
        />
      </Card>
      <Rows>
        {charts.map(chart => (
          <View key={chart.id} style={styles.chart}>
            <View style={styles.grow}>
              <ChartRow chart={chart} onPress={null} />
            </View>
            <Press aria-label="移除此盘" onPress={() => setCharts(charts.filter(each => each !== chart))}>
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
        <Row title="匿名发布" note="不显示您的头像和昵称" on={isAnonymous} onToggle={hide} />
      </Rows>
      <AdaptorText style={styles.hint}>没写完也可以离开，文字会保留</AdaptorText>
    </Page>
  );
});

const styles = StyleSheet.create({
  content: {minHeight: 160, paddingVertical: 12, lineHeight: 26, textAlignVertical: 'top'},
  chart: {flexDirection: 'row', alignItems: 'center'},
  grow: {flex: 1},
  hint: {padding: space.padding, fontSize: type.side, color: colours.faint, textAlign: 'center'},
});
