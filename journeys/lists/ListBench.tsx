import {useState} from 'react';
import {FlatList, Image, StyleSheet, useWindowDimensions, View} from 'react-native';
import {AdaptorText} from '../../app/ground/kit/AdaptorText.tsx';
import {PagedList} from '../../app/ground/kit/PagedList.ts';
import {PagedRows} from '../../app/ground/kit/PagedRows.tsx';
import {Press} from '../../app/ground/kit/Press.tsx';

const COUNT = 2000;

type Post = {id: number; name: string; text: string; pictures: number[]};

const words = '今年换工作是否顺利。房东只给三天考虑，租金比现在这间高两成。面试完一周了，还会有消息吗？';
const posts = Array.from({length: COUNT}, (_, id): Post => {
  const text = words.slice(id % 20, 25 + ((id * 7) % 20));
  return {id, name: `易友${id}`, text, pictures: Array.from({length: id % 4}, (_, at) => id * 4 + at)};
});

/** Posts as a forum shows them, through our list; with "?plain" through the platform's own, for comparison. */
export function ListBench() {
  const [list] = useState(() => new PagedList(async () => posts, {limit: COUNT + 1, id: post => post.id}));
  const {height} = useWindowDimensions();
  return (
    <View style={{height}}>
      {location.search === '?plain' ? (
        <FlatList data={posts} keyExtractor={post => String(post.id)} renderItem={({item}) => draw(item)} />
      ) : (
        <PagedRows list={list} row={draw} />
      )}
    </View>
  );
}

const draw = (post: Post) => <PostRow post={post} />;

function PostRow({post: {id, name, text, pictures}}: {post: Post}) {
  return (
    <Press style={styles.row} onPress={() => {}}>
      <View style={styles.head}>
        <Image source={{uri: `/avatar/${id}.png`}} style={styles.avatar} />
        <AdaptorText style={{fontWeight: '600'}}>{name}</AdaptorText>
      </View>
      <AdaptorText>{text}</AdaptorText>
      <View style={styles.head}>
        {pictures.map(picture => (
          <Image key={picture} source={{uri: `/avatar/${picture}.png`}} style={styles.picture} />
        ))}
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {padding: 16, gap: 8, marginBottom: 8, backgroundColor: '#fff'},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
  avatar: {width: 36, height: 36, borderRadius: 18},
  picture: {width: 96, height: 96, borderRadius: 6},
});
