import {StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {Avatar} from './Avatar.tsx';

type Props = {people: readonly {name: string; headPhotoSource?: string}[]; size?: number};

const EDGE = 2;
/** So much of each lies below the next. */
const COVERED = 0.3;

/** A few people side by side, each a little over the one before. The text beside them says who they are. */
export const Faces = ({people, size = 26}: Props) => (
  <View aria-hidden style={[styles.faces, {paddingLeft: size * COVERED}]}>
    {people.map(({name, headPhotoSource}, index) => (
      <View key={index} style={[styles.face, {marginLeft: -size * COVERED, borderRadius: size / 2 + EDGE}]}>
        <Avatar source={{uri: headPhotoSource}} name={name} size={size} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  faces: {flexDirection: 'row'},
  face: {borderWidth: EDGE, borderColor: colours.card},
});
