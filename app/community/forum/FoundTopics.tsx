import {useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Topic} from './records.ts';
import {TopicCard} from './TopicCard.tsx';

const row = (topic: Topic) => <TopicCard topic={topic} />;

/** Topics with these words in their title or text. */
export function FoundTopics({words: keyword}: {words: string}) {
  const [topics] = useState(
    () =>
      new PagedList<Topic>(
        async ({start, limit}) => (await ask('easyTopicAction', 'searchTopics', {keyword, start, limit})).topicList,
        {id: ({topicId}) => topicId, endsEmpty: true},
      ),
  );
  return <PagedRows list={topics} row={row} empty="没有找到，换个词试试" keyboardDismissMode="on-drag" />;
}
