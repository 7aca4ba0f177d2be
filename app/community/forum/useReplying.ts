import {useState} from 'react';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import type {Post} from './records.ts';
import {writeReply} from './ReplySheet.tsx';
import {Terms} from './Terms.ts';
import type {TopicStore} from './TopicStore.ts';

/** Opens the sheet on which somebody replies to a topic (`write`), or to something that was said below it (`answer`). */
export function useReplying(store: TopicStore, onWritten: () => void) {
  const topic = store.topic!;
  // A writer who hides keeps hiding until they say otherwise, also when a text didn't get through and is sent again.
  // The words wait for them when they have left, and so does this.
  const [terms] = useState(() => {
    const chosen = new Terms(Boolean(topic.firstPost.isOwn && topic.firstPost.isAnonymous));
    keepDraft('topicReplyTerms', topic.topicId, {read: () => chosen.chosen, restore: kept => chosen.restore(kept)});
    return chosen;
  });
  const send = async (reply: Parameters<TopicStore['write']>[0]) => {
    if (!(await store.write(reply).catch(() => undefined))) return false;
    Toast.show('已发布');
    return true;
  };
  return {
    answer(floor: Post, to = floor) {
      const draft = ['topicAnswer', to.id] as const;
      writeReply({
        placeholder: `回复 ${to.user.name}`,
        draft,
        terms: floor.isOwn ? undefined : terms,
        onSend: text => send({text, floor, to, isAnonymous: terms.isAnonymous, draft}),
      });
    },
    write() {
      if (!store.mayWriteFloor) return Toast.show('您已查看他人评论，无法参与论断');
      const draft = ['topicReply', topic.topicId] as const;
      writeReply({
        placeholder: '说说您的看法',
        draft,
        terms,
        maySell: true,
        async onSend(text, paid) {
          const {isAnonymous, price} = terms;
          if (!(await send({text, isAnonymous, price, paid, draft}))) return false;
          terms.setPrice(0);
          onWritten();
          return true;
        },
      });
    },
  };
}
