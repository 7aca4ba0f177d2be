/*
 * Covers a lesson that has ended and offers a way on. With a `following` lesson a countdown runs
 * and calls next by itself; without one a recommended course is shown, if there is one, and
 * otherwise just the bar at the top. The count lives in Countdown, so it begins when that is
 * mounted and its timer ends when it goes. All decisions leave through the callbacks; taking the
 * mask away is up to the parent.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import Play from 'lucide-react-native/icons/play';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import {type ReactNode, useEffect, useEffectEvent, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {lengthText} from './lengthText.ts';
import {FilmButton, FilmSign, FilmTile} from './OnFilm.tsx';

/**
 * `duration` goes to lengthText as it is and must be in the unit that one takes.
 */
type Recommended = {cover: string; duration: number; title: string; nickname: string};

type Props = {
  isFullScreen: boolean;
  /** Seconds until the next lesson begins by itself. */
  waitTime: number;
  /** The place and the name of that lesson. */
  following?: {place: number; title: string};
  /**
   * Called by the button and also by the countdown, without anybody pressing.
   */
  next(): void;
  /**
   * Offered in the upper bar in full screen, and beside the countdown otherwise.
   */
  reload(): void;
  /** The last picture is to stay. */
  stay(): void;
  /** Out of the full screen, or back from the page. */
  onBack(): void;
  author: {avatar: string; name: string};
  /**
   * Shown only while `following` is missing; with both given, the next lesson wins.
   */
  recommendCourse?: Recommended;
  /**
   * Starts the recommended course, not the lesson that has just ended.
   */
  play(): void;
  /** The page's own buttons, in full screen. */
  children?: ReactNode;
};

/** Over a lesson that has ended: the next one, or another course to go on with. */
export function CourseMaskCenter({isFullScreen, author, children, recommendCourse, onBack, ...acts}: Props) {
  // `acts` also holds the props that only Countdown uses, such as waitTime. isFullScreen was taken
  // out of it above and is therefore passed on by name.
  const {following, reload, stay, play} = acts;
  // The layer that calls `stay` comes first, so the bar and the buttons lie above it and get their
  // own presses. A press beside them falls through to it.
  return (
    <View style={styles.mask}>
      <Press aria-label="看最后的画面" activeOpacity={1} style={styles.fill} onPress={stay} />
      <View style={[styles.top, isFullScreen && styles.wideTop]}>
        <FilmSign icon={ChevronLeft} size={26} label={isFullScreen ? '退出全屏' : '返回'} onPress={onBack} />
        {isFullScreen && (
          <>
            <Avatar source={{uri: author.avatar}} name={author.name} size={46} />
            <AdaptorText asWritten numberOfLines={1} style={styles.name}>
              {author.name}
            </AdaptorText>
            <FilmTile icon={RotateCcw} label="重看" onPress={reload} />
            <View style={styles.divider} />
            {children}
          </>
        )}
      </View>
      {following ? (
        <Countdown {...acts} isFullScreen={isFullScreen} />
      ) : (
        recommendCourse && <Recommendation course={recommendCourse} isLarge={isFullScreen} onPlay={play} />
      )}
    </View>
  );
}

/**
 * `following` stays optional here as in Props, hence the fallbacks in the text, although the mask
 * mounts this only when it is set.
 */
type CountdownProps = Pick<Props, 'waitTime' | 'following' | 'next' | 'reload'> & {isFullScreen: boolean};

function Countdown({waitTime, following, next, reload, isFullScreen}: CountdownProps) {
  // waitTime counts only at mounting; a later change of the prop does not move a count that is
  // under way.
  const [count, setCount] = useState(waitTime);
  const [isStopped, stop] = useState(false);
  // An effect event sees the latest count and `next`, though the interval was set up once. With a
  // plain closure the timer would see the first count for ever.
  const tick = useEffectEvent(() => {
    // From 2 the ring shows 2, 1 and 0, and the tick after the 0 goes on to the lines below.
    if (count > 0) return setCount(count - 1);
    // Ends the interval before the lesson is asked for. The mask may stay while that loads, and
    // each further tick would call next again.
    stop(true);
    next();
  });
  // Depends on isStopped alone, so the timer keeps its beat while the count changes; stopping or
  // unmounting clears it.
  useEffect(() => {
    if (isStopped) return;
    const timer = setInterval(() => tick(), 1000);
    return () => clearInterval(timer);
  }, [isStopped]);
  /** A slow start must not end in the lesson after the next. */
  const choose = (act: () => void) => () => {
    // Both buttons stop the count first, after which no tick can add a second act to the chosen
    // one.
    stop(true);
    act();
  };
  // The number and the title let touches through, so a press on them reaches the layer beneath and
  // keeps the last picture.
  return (
    <>
      <View pointerEvents="none" style={styles.coming}>
        <View style={styles.ring}>
          <AdaptorText style={styles.count}>{count}</AdaptorText>
        </View>
        <View style={styles.words}>
          <AdaptorText style={styles.note}>{following ? `秒后播放第 ${following.place} 课` : '秒后播放'}</AdaptorText>
          <AdaptorText byPeople numberOfLines={1} style={styles.title}>
            {following?.title}
          </AdaptorText>
        </View>
      </View>
      <View style={styles.buttons}>
        {!isFullScreen && (
          <FilmButton icon={RotateCcw} onPress={choose(reload)}>
            重看
          </FilmButton>
        )}
        <FilmButton isMain icon={Play} onPress={choose(next)}>
          下一课
        </FilmButton>
      </View>
    </>
  );
}

type RecommendationProps = {course: Recommended; isLarge: boolean; onPlay(): void};

/**
 * isLarge follows the full screen: the cover grows from 164 × 92 to 238 × 134, and the title may
 * take two lines. The automatic margin above the button pushes it down to the lower edge of the
 * row.
 */
const Recommendation = ({course, isLarge, onPlay}: RecommendationProps) => (
  <View style={styles.recommended}>
    <AdaptorText style={styles.note}>看完了，接着学</AdaptorText>
    <View style={styles.course}>
      <View style={[styles.cover, isLarge && styles.largeCover]}>
        <Image aria-hidden source={{uri: DomainUtil.getImgUrl(course.cover)}} style={styles.fill} />
        <AdaptorText style={styles.length}>{lengthText(course.duration)}</AdaptorText>
      </View>
      <View style={styles.about}>
        <AdaptorText byPeople numberOfLines={isLarge ? 2 : 1} style={styles.title}>
          {course.title}
        </AdaptorText>
        <AdaptorText asWritten numberOfLines={1} style={styles.note}>
          {course.nickname}
        </AdaptorText>
        <View style={styles.play}>
          <FilmButton isMain icon={Play} onPress={onPlay}>
            播放
          </FilmButton>
        </View>
      </View>
    </View>
  </View>
);

/**
 * Spread into the mask and used by itself as a style; `as const` keeps 'absolute' a literal, which
 * the style types ask for.
 */
const fill = {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0} as const;

const styles = StyleSheet.create({
  fill,
  mask: {...fill, alignItems: 'center', justifyContent: 'center', gap: 4, backgroundColor: colours.veil},
  top: {position: 'absolute', top: 0, left: 4, right: 4, flexDirection: 'row', alignItems: 'center', gap: 10},
  wideTop: {top: 12, left: 44, right: 44},
  name: {flex: 1, fontSize: type.body, fontWeight: '600', color: colours.onVeil},
  divider: {width: 1, height: 24, backgroundColor: colours.veilLine},
  coming: {flexDirection: 'row', alignItems: 'center', gap: 14, maxWidth: '86%'},
  ring: {
    width: 54,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 27,
    borderWidth: 3,
    borderColor: colours.onVeil,
  },
  count: {fontSize: type.greeting, fontWeight: '600', color: colours.onVeil, fontVariant: ['tabular-nums']},
  words: {flexShrink: 1},
  title: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.onVeil},
  note: {fontSize: type.side, lineHeight: 20, color: colours.onVeilSoft},
  buttons: {flexDirection: 'row', gap: 12, marginTop: 12},
  recommended: {gap: 8, maxWidth: '92%'},
  course: {flexDirection: 'row', gap: 14},
  cover: {width: 164, height: 92, borderRadius: 8, overflow: 'hidden'},
  largeCover: {width: 238, height: 134},
  length: {
    position: 'absolute',
    right: 5,
    bottom: 5,
    borderRadius: 4,
    paddingHorizontal: 5,
    fontSize: type.caption,
    lineHeight: 16,
    color: colours.onVeil,
    backgroundColor: colours.veil,
  },
  about: {flexShrink: 1, minWidth: 120},
  play: {alignItems: 'flex-start', marginTop: 'auto'},
});
