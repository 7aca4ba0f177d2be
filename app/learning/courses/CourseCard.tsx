import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {CourseCover} from './CourseCover.tsx';
import {CoursePrice} from './CoursePrice.tsx';
import {type Course, toDetails} from './records.ts';

/** A course in the gallery, one of two side by side. */
export const CourseCard = observer(({course}: {course: Course}) => (
  <Press
    style={styles.card}
    activeOpacity={0.8}
    onPress={() => void gotoCheck('courseDetails', undefined, toDetails(course))}
  >
    <CourseCover cover={course.coverImgs[0]} duration={course.duration} views={course.effectivePlays} />
    <AdaptorText byPeople numberOfLines={2} style={styles.title}>
      {course.title}
    </AdaptorText>
    <View style={styles.foot}>
      <Avatar source={{uri: course.headPhotoSource}} name={course.nickname} size={20} />
      <AdaptorText asWritten numberOfLines={1} style={styles.name}>
        {course.nickname}
      </AdaptorText>
      <CoursePrice course={course} />
    </View>
  </Press>
));

const styles = StyleSheet.create({
  card: {
    flex: 1,
    // Alone in the last row it stays as wide as the others.
    maxWidth: '49%',
    justifyContent: 'flex-start',
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  title: {
    margin: 10,
    marginTop: 8,
    marginBottom: 0,
    fontSize: type.text,
    lineHeight: 21,
    fontWeight: '500',
    color: colours.ink,
  },
  // Names and prices of neighbours stand on one line, however long their titles are.
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 36,
    marginTop: 'auto',
    paddingHorizontal: 10,
    paddingBottom: 4,
  },
  name: {flex: 1, fontSize: type.side, color: colours.faint},
});
