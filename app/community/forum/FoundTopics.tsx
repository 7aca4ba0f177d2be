/*
 * Searches topics by words and lists the results page by page. Each page goes through the function
 * from askInChinese, which calls the request with the keyword to use.
 */
import {useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Topic} from './records.ts';
import {TopicCard} from './TopicCard.tsx';
import {askInChinese} from '../../ground/shell/languages/askInChinese.ts';

const row = (topic: Topic) => <TopicCard topic={topic} />;

/** Topics with these words in their title or text. */
export function FoundTopics({words}: {words: string}) {
  // Made once and kept for all pages of this search; its second argument tells it whether the
  // first page is asked for. New words need a new mount.
  const [search] = useState(() => askInChinese(words));
  const [topics] = useState(
    () =>
      new PagedList<Topic>(
        ({start, limit}) =>
          search(
            async keyword => (await ask('easyTopicAction', 'searchTopics', {keyword, start, limit})).topicList,
            start === 0,
          ),
        {id: ({topicId}) => topicId, endsEmpty: true},
      ),
  );
  return <PagedRows list={topics} row={row} empty="没有找到，换个词试试" keyboardDismissMode="on-drag" />;
}
