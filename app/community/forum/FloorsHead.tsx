import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {colours, space} from '../../ground/skins/look.ts';
import {Floor} from './Floor.tsx';
import type {Post} from './records.ts';
import type {TopicStore} from './TopicStore.ts';

/** Up to this number of replies the end is near, and nothing leads there. */
const SHORT = 10;

type Props = {
  store: TopicStore;
  onReply(floor: Post, to?: Post): void;
};

/** The head of all replies to a topic: the best of them, and the one that the reader has come for. */
export const FloorsHead = observer(function FloorsHead({store, onReply}: Props) {
  const {highlights, sought, topic} = store;
  return (
    <>
      {highlights.length > 0 && (
        <>
          <View style={styles.head}>
            <SectionHead title="热门回复" />
          </View>
          {highlights.map(post => (
            <Floor key={post.id} post={post} store={store} onReply={onReply} />
          ))}
        </>
      )}
      <View style={[styles.head, styles.all]}>
        <SectionHead title="全部回复" note={String(topic!.totalReplies)} />
        {topic!.totalReplies > SHORT && (
          <Segments
            names={['最早', '最新']}
            chosen={Number(store.isNewestFirst)}
            onChoose={index => store.order(index === 1)}
          />
        )}
      </View>
      {sought && <Floor key={sought.id} post={sought} isOpened store={store} onReply={onReply} />}
    </>
  );
});

const styles = StyleSheet.create({
  head: {
    marginTop: 8,
    paddingHorizontal: space.padding,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  all: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 50, paddingVertical: 0},
});
