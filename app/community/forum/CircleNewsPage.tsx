import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours} from '../../ground/skins/look.ts';

type News = Reply<'easyTopicAction', 'getTopicReply'>['topicReplyList'][number];

const row = ({formUser, replyText, contentText, replyTime, pmState, topicId, postId}: News) => (
  <View style={styles.row}>
    <Row
      icon={<Avatar source={{uri: formUser.headPhotoSource}} name={formUser.name} size={44} />}
      title={`${formUser.name}：${replyText}`}
      note={`${contentText} · ${timestampFormatForSystem(replyTime)}`}
      dot={pmState === 1}
      onPress={() => void gotoCheck('topicPage', undefined, {topicId, postId})}
    />
  </View>
);

/** What others have said to what the user wrote in the circle. */
export function CircleNewsPage() {
  const [list] = useState(
    () =>
      new PagedList<News>(
        async ({start, limit}) => (await ask('easyTopicAction', 'getTopicReply', {start, limit})).topicReplyList,
        {id: ({id}) => id},
      ),
  );
  return (
    <Page title="易圈消息" scrolls={false}>
      <PagedRows list={list} row={row} empty="有人回复您的主题时，会在这里告诉您" />
    </Page>
  );
}

const styles = StyleSheet.create({
  row: {borderBottomWidth: 1, borderColor: colours.hairline, backgroundColor: colours.card},
});
