/*
 * Shows the user's own articles: a card with the open ones, then one card for each forum with what
 * is published there. Loaded waits for the first load of OwnArticles, and then the list reads
 * everything from that one model. A search goes through the model too and changes both parts,
 * while the articles of a forum come page by page from a list of their own.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {CampaignBanner} from '../../community/campaigns/index.ts';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {MoreRows} from '../../ground/kit/MoreRows.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {space} from '../../ground/skins/look.ts';
import {GroupCard} from '../contributions/index.ts';
import {goRichEditor} from './goRichEditor.ts';
import {OwnArticles} from './OwnArticles.ts';
import {TopicItem} from './TopicItem.tsx';

/** The user's own articles, among their contributions. */
export function TopicContribution() {
  const [vm] = useState(() => new OwnArticles());
  return (
    <Loaded fresh load={() => vm.load()} waiting={<WaitingRows picture="wide" />}>
      {() => <List vm={vm} />}
    </Loaded>
  );
}

type Props = {vm: OwnArticles};

const List = observer(function List({vm}: Props) {
  const {open, groups, showGroupId, searchTitle} = vm;
  // What is typed is kept apart from searchTitle, the words last searched for. Typing alone
  // changes no results.
  const [words, write] = useState('');
  // Emptiness alone doesn't hide the search field below: it stays while searchTitle is set, or a
  // search without hits would leave no way to undo it. The same word decides whether an empty page
  // speaks of the search or invites to write.
  const isEmpty = !open.length && !groups.length;
  return (
    <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
      {(!isEmpty || searchTitle !== '') && (
        <View style={styles.search}>
          <SearchField
            value={words}
            placeholder="搜索标题"
            onChangeText={text => {
              write(text);
              // Emptying the field brings the full list back without a press on search. If nothing
              // was searched for, there is nothing to undo and no request is made.
              if (!text && searchTitle) void vm.search('').catch(() => {});
            }}
            onSearch={() => void vm.search(words).catch(() => {})}
          />
        </View>
      )}
      {vm.activityImage !== '' && !searchTitle && <CampaignBanner activityType="TOPIC" image={vm.activityImage} />}
      {isEmpty &&
        (searchTitle ? (
          <EmptyState text="没有找到这样的文章" />
        ) : (
          <EmptyState text="把断过的卦写下来" action="写文章" onPress={() => void goRichEditor()} />
        ))}
      {open.length > 0 && (
        <Card style={styles.card}>
          {open.map((item, index) => (
            <View key={item.topicId}>
              {index > 0 && <Hairline />}
              <TopicItem item={item} />
            </View>
          ))}
        </Card>
      )}
      {groups.map(({groupId, name, totalTopics}) => (
        <GroupCard
          key={groupId}
          name={name}
          count={`已发布 ${totalTopics} 篇`}
          isOpen={showGroupId === groupId}
          onPress={() => vm.updateShowGroupId(groupId)}
        >
          <Published vm={vm} groupId={groupId} />
        </GroupCard>
      ))}
    </ScrollView>
  );
});

const Published = observer(function Published({vm, groupId}: Props & {groupId: number}) {
  const list = vm.listOf(groupId);
  const {rows} = list;
  // Fetches only if the list has no page yet, so a forum whose list was already filled doesn't ask
  // again when it is shown anew. It depends on the list, so another one from listOf gets its own
  // first page. Later pages are left to MoreRows.
  useEffect(() => void (!list.page && list.more()), [list]);
  return (
    <>
      {rows.map((item, index) => (
        <View key={item.topicId}>
          {index > 0 && <Hairline />}
          <TopicItem item={item} />
        </View>
      ))}
      <MoreRows list={list} />
    </>
  );
});

const styles = StyleSheet.create({
  content: {flexGrow: 1, paddingBottom: 24},
  search: {paddingHorizontal: space.margin, paddingTop: space.margin},
  card: {padding: 0},
});
