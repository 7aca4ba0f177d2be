/*
 * Shows the lessons of the course in the player and lets a press start one. A long list is cut to
 * a few rows around the lesson that plays, and the window moves along with it until the user asks
 * for all. List and rows both observe the shared VideoModal, so marks follow the player without
 * any state of their own.
 */
import ChartNoAxesColumn from 'lucide-react-native/icons/chart-no-axes-column';
import Check from 'lucide-react-native/icons/check';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Hairline, Rows} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {type Lesson, lengthText, type VideoModal} from '../player/index.ts';

/** So many stand there before somebody asks for all. */
const FEW = 4;

/** The lessons around the one that plays. */
export const Lessons = observer(function Lessons({video, isPreview}: {video: VideoModal; isPreview: boolean}) {
  // Goes from false to true only; once opened, the list stays whole until it is unmounted.
  const [isWhole, open] = useState(false);
  const {lessons, at} = video;
  const hidesSome = !isWhole && lessons.length > FEW;
  // Starts one lesson before the playing one, held within the list. With 10 lessons, `at` 5 gives
  // 4, so lessons 5 to 8 show; `at` 9 would give 8 but is held at 6, so the last four show; `at` 0
  // gives -1, raised to 0.
  const first = hidesSome ? Math.max(0, Math.min(at - 1, lessons.length - FEW)) : 0;
  // An undefined end lets `slice` run to the end of the list.
  const shown = lessons.slice(first, hidesSome ? first + FEW : undefined);
  return (
    <Rows>
      <View style={styles.head}>
        <SectionHead
          title="课时"
          note={isPreview ? '每课可试看开头' : undefined}
          more={`全部 ${lessons.length} 课`}
          onMore={hidesSome ? () => open(true) : undefined}
        />
      </View>
      <View>
        {shown.map((lesson, index) => (
          <View key={lesson.id}>
            {index > 0 && <Hairline />}
            <Row lesson={lesson} place={first + index} video={video} />
          </View>
        ))}
      </View>
    </Rows>
  );
});

/**
 * `place` is the index in the whole list, not among the rows shown, since both `video.at` and
 * `video.play` count that way. Only the printed number adds 1.
 */
const Row = observer(function Row({lesson, place, video}: {lesson: Lesson; place: number; video: VideoModal}) {
  const isShown = place === video.at;
  // Playing wins over done, here as in the icon below, so a finished lesson that is watched again
  // reads 正在播放.
  const state = isShown ? '正在播放' : lesson.isDone ? '看完了' : '';
  // False for the other rows, which a React Native style array simply skips.
  const colour = isShown && {fontWeight: '600' as const, color: colours.accentStrong};
  return (
    <Press style={styles.row} onPress={() => void video.play(place)}>
      <View
        role="img"
        aria-label={readable([`第 ${place + 1} 课`, state].filter(Boolean).join(' · '), true)}
        style={styles.mark}
      >
        {isShown ? (
          <Sign icon={ChartNoAxesColumn} size={18} color={colours.accentStrong} weight={2.4} />
        ) : lesson.isDone ? (
          <Sign icon={Check} size={18} color={colours.accent} />
        ) : (
          <AdaptorText style={styles.note}>{place + 1}</AdaptorText>
        )}
      </View>
      <AdaptorText byPeople numberOfLines={2} style={[styles.title, colour]}>
        {lesson.title}
      </AdaptorText>
      <AdaptorText style={styles.note}>{lengthText(lesson.duration)}</AdaptorText>
    </Press>
  );
});

const styles = StyleSheet.create({
  head: {paddingHorizontal: space.padding, paddingTop: 12, paddingBottom: 4},
  row: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 50, paddingHorizontal: space.padding},
  mark: {width: 22},
  title: {flex: 1, paddingVertical: 8, fontSize: type.body, lineHeight: 22, color: colours.ink},
  note: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
});
