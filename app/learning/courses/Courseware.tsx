/*
 * Lists the documents of a course, each with its name and size. Every row decides for itself
 * whether a press opens the document in coursewarePage or hands over to the caller's `onBuy`, and
 * the lock on the right follows the same decision.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Lock from 'lucide-react-native/icons/lock';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {getVisualizeSize} from '../../ground/kit/files/getVisualizeSize.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {CourseDetails} from './records.ts';

/** Documents of the lessons; locked for viewers who haven't bought the course. */
export function Courseware({course: {courseware, hasWhole}, onBuy}: {course: CourseDetails; onBuy(): void}) {
  // A course without documents gets no card at all, rather than an empty one.
  if (!courseware.length) return null;
  return (
    <Rows>
      {courseware.map(({id, name, size, isTheirs}) => {
        // Either flag is enough: with `hasWhole` false and `isTheirs` true, this one document
        // opens while its neighbours stay locked.
        const isOpen = hasWhole || isTheirs;
        return (
          <Row
            key={id}
            icon={<Sign icon={FileText} size={26} color={colours.accent} />}
            title={name}
            note={`课件 · PDF · ${getVisualizeSize(size)}`}
            right={isOpen ? undefined : <Locked />}
            onPress={() => (isOpen ? void gotoCheck('coursewarePage', undefined, {id, name}) : onBuy())}
          />
        );
      })}
    </Rows>
  );
}

const Locked = () => (
  <View style={styles.locked}>
    <Sign icon={Lock} size={16} color={colours.soft} />
    <AdaptorText style={styles.word}>购买后可看</AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  locked: {flexDirection: 'row', alignItems: 'center', gap: 4},
  word: {fontSize: type.side, color: colours.soft},
});
