/*
 * Draws one comment from top to bottom: who wrote it, with stars and time, then the text, the
 * pictures and the variant that was bought. It keeps no state and asks for nothing; all it shows
 * comes from the Comment it is given.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {PicturesView} from '../../ground/kit/PicturesView.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Avatar} from '../../ground/kit/person/Avatar.tsx';
import {PersonName} from '../../ground/kit/person/PersonName.tsx';
import type {Comment} from './records.ts';
import {Stars} from './Stars.tsx';

/** What somebody says of a thing that they have bought. */
export function CommentView({comment}: {comment: Comment}) {
  const {user, grade, text, at, goodsDesc, pictures} = comment;
  // Picture paths become addresses through DomainUtil first, and PicturesView then turns those
  // into its sources. With no pictures the whole block is left out, so the gap between children
  // isn't spent on an empty one.
  return (
    <View style={styles.comment}>
      <View style={styles.head}>
        <Avatar isNamed source={user.avatar} name={user.nickName} userId={user.userId} size={36} />
        <View style={styles.who}>
          <PersonName name={user.nickName} userId={user.userId} style={styles.name} />
          <Stars grade={grade} />
        </View>
        <AdaptorText style={styles.note}>{timestampFormat(at)}</AdaptorText>
      </View>
      <AdaptorText style={styles.text}>{text}</AdaptorText>
      {pictures.length > 0 && (
        <PicturesView
          sources={PicturesView.formatResourceAutoGetType(pictures.map(path => DomainUtil.getImgUrl(path)))}
          maxWidth={160}
        />
      )}
      <AdaptorText style={styles.note}>{goodsDesc}</AdaptorText>
    </View>
  );
}

/**
 * In the head, who takes the free width and pushes the time to the right edge. Its flex-start
 * keeps name and stars from being stretched across that width.
 */
const styles = StyleSheet.create({
  comment: {gap: 8, paddingHorizontal: space.padding, paddingVertical: 14},
  head: {flexDirection: 'row', alignItems: 'center', gap: 10},
  who: {flex: 1, alignItems: 'flex-start', gap: 2},
  name: {fontSize: type.text, color: colours.ink},
  text: {fontSize: type.text, lineHeight: 24, color: colours.ink},
  note: {fontSize: type.side, color: colours.faint},
});
