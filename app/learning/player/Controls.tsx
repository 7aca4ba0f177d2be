/*
 * Draws the bars above and below a film and turns presses into calls on a VideoModal or on the
 * page. What is shown comes from the observable `video`, so a press changes the model and the new
 * state flows back into the bars. Rate and play are built once and placed by isFullScreen: the
 * small view has one line below, the full screen a second line with room for the next lesson and
 * the list. Leaving, changing the screen and opening the list are left to callbacks.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ListVideo from 'lucide-react-native/icons/list-video';
import Maximize from 'lucide-react-native/icons/maximize';
import Minimize from 'lucide-react-native/icons/minimize';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import SkipForward from 'lucide-react-native/icons/skip-forward';
import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {VerticalGradient} from '../../ground/platform/VerticalGradient';
import {colours, type} from '../../ground/skins/look.ts';
import {lengthText} from './lengthText.ts';
import {FilmSign} from './OnFilm.tsx';
import {SeekBar} from './SeekBar.tsx';
import type {VideoModal} from './VideoModal.ts';

type Props = {
  video: VideoModal;
  isTurned: boolean;
  /**
   * Serves both as 退出全屏 and as 返回, so the page has to look at the state of the screen to know
   * which is meant.
   */
  onBack(): void;
  /**
   * Called for entering as well as for leaving the full screen; it has to switch, not set.
   */
  onFullScreen(): void;
  /**
   * Handed untouched to the SeekBar, as is isTurned.
   */
  onHold(isHeld: boolean): void;
  /**
   * Reached only in full screen, and only when there is more than one lesson.
   */
  onLessons(): void;
  /** At the end of the upper bar while the film fills the screen. */
  acts?: ReactNode;
};

/**
 * The order in which presses go round, which is why the slow rate comes last: 1, 1.25, 1.5, 2,
 * 0.75 and then 1 again.
 */
const RATES = [1, 1.25, 1.5, 2, 0.75];

/** What stands at the edges of a film while somebody handles it; the lines of a chart are drawn in its middle. */
export const Controls = observer(function Controls(props: Props) {
  const {video, onBack, onFullScreen, acts} = props;
  // `at` counts from 0, so the third of 12 lessons has 2 here and reads 第 3 课，共 12 课.
  const {isFullScreen, lesson, lessons, at, phase, position, length} = video;
  // Every other phase shows the play sign, whatever the reason that the film stands still.
  const isPlaying = phase === 'playing';
  // The remainder leads from the last rate to the first: 0.75 has index 4, and (4 + 1) % 5 is 0. A
  // rate that is not in the list has index -1 and so goes on to 1.
  const rate = (
    <Press
      aria-label={`倍速，现在 ${video.rate} 倍`}
      style={styles.word}
      onPress={() => video.setRate(RATES[(RATES.indexOf(video.rate) + 1) % RATES.length])}
    >
      <AdaptorText style={styles.text}>{video.rate === 1 ? '倍速' : `${video.rate}×`}</AdaptorText>
    </Press>
  );
  // Stands at the start of the single line in the small view and of the second line in full
  // screen, never in both.
  const play = (
    <FilmSign icon={isPlaying ? Pause : Play} label={isPlaying ? '暂停' : '播放'} onPress={() => video.toggle()} />
  );
  // The empty views with the title style take up the free width, which keeps what follows them at
  // the right edge. The small view joins both times in one text, as the position has no place of
  // its own there.
  return (
    <>
      <VerticalGradient
        stops={[
          [colours.shade, 0],
          [colours.shade, 0.5],
          [colours.clear, 1],
        ]}
        style={[styles.top, isFullScreen && styles.wideTop]}
      >
        <FilmSign icon={ChevronLeft} size={26} label={isFullScreen ? '退出全屏' : '返回'} onPress={onBack} />
        {isFullScreen ? (
          <View style={styles.title}>
            <AdaptorText byPeople numberOfLines={1} style={styles.lesson}>
              {lesson?.title}
            </AdaptorText>
            {lessons.length > 1 && (
              <AdaptorText style={styles.place}>{`第 ${at + 1} 课，共 ${lessons.length} 课`}</AdaptorText>
            )}
          </View>
        ) : (
          <View style={styles.title} />
        )}
        {isFullScreen ? acts : rate}
      </VerticalGradient>
      <VerticalGradient
        stops={[
          // Films have subtitles there.
          [colours.clear, 0],
          [colours.veil, 0.5],
          [colours.veil, 1],
        ]}
        style={[styles.bottom, isFullScreen && styles.wideBottom]}
      >
        <View style={styles.line}>
          {isFullScreen ? <AdaptorText style={styles.time}>{lengthText(position)}</AdaptorText> : play}
          <Bar {...props} />
          <AdaptorText style={styles.time}>
            {isFullScreen ? lengthText(length) : `${lengthText(position)} / ${lengthText(length)}`}
          </AdaptorText>
          {!isFullScreen && <FilmSign icon={Maximize} size={20} label="全屏" onPress={onFullScreen} />}
        </View>
        {isFullScreen && (
          <View style={styles.line}>
            {play}
            {video.hasNext && <FilmSign icon={SkipForward} label="下一课" onPress={() => void video.next()} />}
            <View style={styles.title} />
            {rate}
            {lessons.length > 1 && <FilmSign icon={ListVideo} label="课时" onPress={props.onLessons} />}
            <FilmSign icon={Minimize} size={20} label="退出全屏" onPress={onFullScreen} />
          </View>
        )}
      </VerticalGradient>
    </>
  );
});

/**
 * An observer of its own: `buffered` is read only here, so a change of it redraws the bar and
 * leaves the signs and gradients alone.
 */
const Bar = observer(({video, isTurned, onHold}: Props) => (
  <SeekBar
    position={video.position}
    buffered={video.buffered}
    length={video.length}
    isTurned={isTurned}
    onSeek={position => video.seek(position)}
    onHold={onHold}
  />
));

/**
 * The wide styles follow the plain ones in the style arrays and replace their paddings, such as 4
 * by 44 at the sides; in the other order they would have no effect.
 */
const styles = StyleSheet.create({
  top: {position: 'absolute', top: 0, left: 0, right: 0, flexDirection: 'row', paddingHorizontal: 4, paddingBottom: 20},
  // Clear of the rounded corners, and of what phones keep at their ends.
  wideTop: {alignItems: 'center', paddingHorizontal: 44, paddingTop: 12, paddingBottom: 36},
  title: {flex: 1, paddingHorizontal: 4},
  lesson: {fontSize: type.bar, lineHeight: 24, fontWeight: '600', color: colours.onVeil},
  place: {fontSize: type.side, lineHeight: 18, color: colours.onVeilSoft},
  bottom: {position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 4, paddingTop: 20},
  wideBottom: {paddingHorizontal: 44, paddingBottom: 12, paddingTop: 36},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8},
  time: {fontSize: type.side, color: colours.onVeil, fontVariant: ['tabular-nums']},
  word: {alignItems: 'center', paddingHorizontal: 10},
  text: {fontSize: type.text, fontWeight: '500', color: colours.onVeil},
});
