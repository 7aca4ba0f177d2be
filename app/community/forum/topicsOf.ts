import {runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import {advertsOf} from './CircleAdverts.ts';
import {digestForumId, recommendForumId, type Topic} from './records.ts';

const KEY = 'forumTopic';

/**
 * The topics of a board's part. The newest of the whole board begin with those that are pinned. The first page of the last time
 * stands there until the new one comes, and while there is no network.
 */
export function topicsOf(bbsGid: number, forumId: number) {
  /** Whose topics they are is known before the service has answered the login that the phone keeps. */
  const place = async () => `${bbsGid} ${forumId} ${(await currentLogin.identity())?.uid ?? 0}`;
  const list: PagedList<Topic> = new PagedList(
    async next => {
      const isFirst = next.page === 1;
      const newestBefore = isFirst ? Math.max(0, ...list.rows.map(({topicTime}) => topicTime.time)) : 0;
      const owner = await place();
      if (isFirst && forumId === recommendForumId)
        void advertsOf(bbsGid)
          .next()
          .catch(() => {});
      const topics = await (forumId === recommendForumId ? newest(list, bbsGid, next) : part(bbsGid, forumId, next));
      if (isFirst && owner === (await place())) put(KEY, owner, topics);
      const fresh = topics.filter(({topicTime, firstPost}) => topicTime.time > newestBefore && !firstPost.isOwn).length;
      if (newestBefore && fresh) Toast.show(`更新了 ${fresh} 个主题`);
      return topics;
    },
    {id: ({topicId}) => topicId},
  );
  void place()
    .then(owner => get<Topic[]>(KEY, owner))
    .then(
      stored => runInAction(() => void (!list.page && list.rows.replace(stored))),
      () => {},
    );
  return list;
}

type Next = {page: number; start: number; limit: number};

async function part(bbsGid: number, forumId: number, {start, limit}: Next) {
  const {topicList} = await (forumId === digestForumId
    ? ask('easyTopicAction', 'getDigestTopics', {bbsGid, start, limit})
    : ask('easyForumAction', 'loadForumTopicData', {bbsGid, forumId, start, limit}));
  return topicList;
}

async function newest(list: PagedList<Topic>, bbsGid: number, {page, limit}: Next) {
  const last = page > 1 ? list.rows.at(-1) : undefined;
  const asked = {bbsGid, limit, recommendIds: last ? String(last.topicId) : '', topicTimeLimit: last?.topicTime.time};
  const [pinned, {topicList}] = await Promise.all([
    page > 1 ? undefined : ask('easyBbsAction', 'getTopTopicListExcludeBlack', {bbsGid}),
    ask('easyBbsAction', 'loadMoreRecomTopicListExcludeBlack', asked),
  ]);
  return [...(pinned?.topicList ?? []), ...topicList];
}
