import {Image, Text} from 'react-native';
import {getScreenWidth} from './screen.ts';

const TAGGED = /\[(p|img|title)\]([^[]*)\[\/\1\]/gi;

/** Short help texts with [title], [p] and [img] in them, as views. */
export function codeToViews(markup: string) {
  const code = markup.replaceAll(' ', '');
  const pieces: {tag?: string; content: string}[] = [];
  let end = 0;
  for (const {0: whole, 1: tag, 2: content, index} of code.matchAll(TAGGED)) {
    if (index > end) pieces.push({content: code.slice(end, index)});
    pieces.push({tag: tag.toLowerCase(), content});
    end = index + whole.length;
  }
  pieces.push({content: code.slice(end)});

  return pieces.map(({tag, content}, at) => {
    const text = content.trim();
    // The pieces of one text never move among each other.
    if (tag === 'img') return <Image key={at} source={{uri: text}} resizeMode="contain" style={picture()} />;
    return (
      <Text key={at} style={{fontSize: tag === 'title' ? 20 : 12, marginTop: 10, marginHorizontal: 5}}>
        {text}
      </Text>
    );
  });
}

function picture() {
  const side = getScreenWidth() - 20;
  return {width: side, height: side, marginTop: 10, marginLeft: 5};
}
