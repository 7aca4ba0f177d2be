/*
 * Shows the generated posts through the app's own PagedList and PagedRows, so that their scrolling
 * can be measured. The loader hands over all posts in one answer, and PostRow draws each with an
 * avatar, a name, a text and up to three pictures.
 */
import {useState} from 'react';
import {Image, StyleSheet, useWindowDimensions, View} from 'react-native';
import {AdaptorText} from '../../app/ground/kit/AdaptorText.tsx';
import {PagedList} from '../../app/ground/kit/PagedList.ts';
import {PagedRows} from '../../app/ground/kit/PagedRows.tsx';
import {Press} from '../../app/ground/kit/Press.tsx';
import {COUNT, type Post, posts} from './posts.ts';

/** Posts through the list of our app. */
export function ListBench() {
  // The initializer runs once, so the list survives new renders. With a limit of 2,001 for 2,000
  // posts, the one page stays below its limit.
  const [list] = useState(() => new PagedList(async () => posts, {limit: COUNT + 1, id: post => post.id}));
  // A box of the window's height makes the rows scroll inside it.
  const {height} = useWindowDimensions();
  return (
    <View style={{height}}>
      <PagedRows list={list} row={draw} />
    </View>
  );
}

/**
 * Outside the component, so that each render passes the same function.
 */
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

/**
 * The static page uses the same measures; change both together, or the comparison is no longer
 * fair.
 */
const styles = StyleSheet.create({
  row: {padding: 16, gap: 8, marginBottom: 8, backgroundColor: '#fff'},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
  avatar: {width: 36, height: 36, borderRadius: 18},
  picture: {width: 96, height: 96, borderRadius: 6},
});
