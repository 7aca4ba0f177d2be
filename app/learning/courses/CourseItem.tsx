import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {CourseCover} from './CourseCover.tsx';
import {CoursePrice} from './CoursePrice.tsx';
import {type Course, toDetails} from './records.ts';

type Props = {
  item: Course;
  /** How much of it has been watched, from 0 to 1. */
  watched?: number;
  /** Its author, unless there is more to say. */
  note?: string;
  /** Stands at the right end of that line; the price unless it is given. */
  right?: ReactNode;
};

/** A course as a row: found, kept, bought or watched. */
export const CourseItem = observer(function CourseItem({item, watched, note = item.nickname, right}: Props) {
  return (
    <Press
      style={styles.row}
      activeOpacity={0.7}
      onPress={() => void gotoCheck('courseDetails', undefined, toDetails(item))}
    >
      <View style={styles.cover}>
        <CourseCover cover={item.coverImgs[0]} duration={item.duration} watched={watched} />
      </View>
      <View style={styles.texts}>
        <AdaptorText byPeople numberOfLines={2} style={styles.title}>
          {item.title}
        </AdaptorText>
        <View style={styles.foot}>
          <AdaptorText asWritten={note === item.nickname} numberOfLines={1} style={styles.note}>
            {note}
          </AdaptorText>
          {right === undefined ? <CoursePrice course={item} /> : right}
        </View>
      </View>
    </Press>
  );
});

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 12, paddingHorizontal: space.padding, paddingVertical: 12},
  cover: {width: 120, borderRadius: 8, overflow: 'hidden', alignSelf: 'flex-start'},
  texts: {flex: 1, justifyContent: 'space-between'},
  title: {fontSize: type.body, lineHeight: 22, fontWeight: '500', color: colours.ink},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8, minHeight: 24},
  note: {flexShrink: 1, fontSize: type.side, color: colours.faint},
});
