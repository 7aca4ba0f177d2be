import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {colours, space} from '../../ground/skins/look.ts';
import {Floor} from './Floor.tsx';
import type {Post} from './records.ts';
import type {TopicStore} from './TopicStore.ts';

type Props = {
  store: TopicStore;
  onReply(floor: Post, to?: Post): void;
};

/** What stands above all replies to a topic: the best of them, and the one that the reader has come for. */
export const FloorsHead = observer(function FloorsHead({store, onReply}: Props) {
  const {highlights, sought, topic} = store;
  return (
    <>
      {highlights.length > 0 && (
        <>
          <View style={styles.head}>
            <SectionHead title="热门回复" />
          </View>
          {highlights.map(({post, place}) => (
            <Floor key={post.id} post={post} place={place} store={store} onReply={onReply} />
          ))}
        </>
      )}
      <View style={styles.head}>
        <SectionHead title="全部回复" note={String(topic!.totalReplies)} />
      </View>
      {sought && <Floor key={sought.post.id} {...sought} isOpened store={store} onReply={onReply} />}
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
});
