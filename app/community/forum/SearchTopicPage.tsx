/*
 * Runs a search when the reader submits the field, and shows the topics page by page. The typed
 * words and the submitted search are two separate states, so typing on leaves the shown results
 * alone until the next submission.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Topic} from './records.ts';
import {TopicCard} from './TopicCard.tsx';

const row = (topic: Topic) => <TopicCard topic={topic} />;

/**
 * Makes a new list for one search; its pages all ask for the keyword it was made with.
 */
const found = (keyword: string) =>
  new PagedList<Topic>(
    async ({start, limit}) => (await ask('easyTopicAction', 'searchTopics', {keyword, start, limit})).topicList,
    {id: ({topicId}) => topicId, endsEmpty: true},
  );

/** Finds topics by words of their title or text. */
export function SearchTopicPage() {
  const [words, setWords] = useState('');
  const [search, setSearch] = useState<{words: string; list: PagedList<Topic>}>();
  const start = () => {
    // Blank input trims to an empty keyword, which drops the search and brings the hint back.
    const keyword = words.trim();
    setSearch(keyword ? {words: keyword, list: found(keyword)} : undefined);
  };
  // The key makes another keyword mount the rows afresh.
  return (
    <Page title="搜索主题" scrolls={false}>
      <View style={{padding: 12, paddingBottom: 0}}>
        <SearchField autoFocus value={words} onChangeText={setWords} placeholder="标题或内容" onSearch={start} />
      </View>
      {search ? (
        <PagedRows key={search.words} list={search.list} row={row} empty={`没有找到“${search.words}”`} />
      ) : (
        <EmptyState text="输入几个字，按键盘上的搜索" />
      )}
    </Page>
  );
}
