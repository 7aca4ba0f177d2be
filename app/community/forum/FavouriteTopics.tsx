/*
 * Lists the user's favourite topics and keeps them in step with the favourites in the account
 * store. The length of that store's list is read while rendering, so a change to it renders anew
 * and leads to a refresh.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {ask} from '../../ground/network/ask.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import type {Topic} from './records.ts';
import {TopicCard} from './TopicCard.tsx';

const row = (topic: Topic) => <TopicCard topic={topic} />;

/** The topics that the user has kept. */
export const FavouriteTopics = observer(function FavouriteTopics() {
  const [topics] = useState(
    () =>
      new PagedList<Topic>(
        async ({start}) => (await ask('easyTopicAction', 'getFavourites', {start})).bookArr.map(({topic}) => topic),
        {id: ({topicId}) => topicId},
      ),
  );
  // One that was opened from here may have been let go meanwhile.
  const kept = userZyDataStore.userFavourites.length;
  // The effect also runs on mount; the test for a page leaves the first load to the list.
  useEffect(() => void (topics.page && topics.refresh()), [topics, kept]);
  return (
    <PagedRows list={topics} row={row} empty="还没有收藏的主题。读到好的，点下方的收藏" wayOn={['去看看', '易圈']} />
  );
});
