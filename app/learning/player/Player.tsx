import Play from 'lucide-react-native/icons/play';
import {NavigationContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useContext, useEffect, useRef, useState} from 'react';
import {
  ActivityIndicator,
  Image,
  Platform,
  ScrollView,
  StatusBar,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {STILL_WAITING, useLate} from '../../ground/kit/frame/useLate.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useBackKey} from '../../ground/kit/useBackKey.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {whenFound} from '../../ground/network/whenFound.ts';
import {onConnected} from '../../ground/platform/connection';
import {FilmView} from '../../ground/platform/FilmView';
import {isInForeground, onForegroundChange} from '../../ground/platform/foreground.ts';
import {fillScreen, leaveScreen, onScreenLeft} from '../../ground/platform/fullScreen';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Controls} from './Controls.tsx';
import {lengthText} from './lengthText.ts';
import {FilmButton} from './OnFilm.tsx';
import {ShownControls} from './ShownControls.ts';
import type {VideoModal} from './VideoModal.ts';

type Props = {
  video: VideoModal;
  /** Stands there until the first picture comes. */
  cover: string;
  onBack(): void;
  /** At the end of the bar above a film that fills the screen. */
  acts?: ReactNode;
  /** The view over the picture when a lesson has ended, while only its beginning may be seen, and when that is over. */
  end: ReactNode;
  preview: ReactNode;
  previewEnd: ReactNode;
};

/** Milliseconds after which a film that is loading shows a sign. */
const SOON = 300;

/**
 * Plays the lessons of a `VideoModal` one after another, within a page or over the whole screen. The film stays the same view in
 * both. What lies over the picture at the end is the page's own.
 */
export const Player = observer(function Player({video, cover, onBack, acts, end, preview, previewEnd}: Props) {
  const {phase, isFullScreen, isRunning, hasPicture} = video;
  const [isListing, setListing] = useState(false);
  const frame = useFrame(video);
  const [controls] = useState(() => new ShownControls(video));
  useEffect(() => {
    controls.show();
    return controls.leave;
  }, [controls, phase, isFullScreen]);
  useScreen(video);
  useAttention(video);

  const fill = () => {
    video.setFullScreen(!isFullScreen);
    setListing(false);
  };
  const isOver = phase === 'ended' || phase === 'previewEnd';
  // They leave only while there is something else to see.
  const hasControls = !isOver && (controls.areShown || phase !== 'playing');
  return (
    <View style={[styles.player, frame.style]}>
      {isFullScreen && (
        <>
          <StatusBar hidden />
          <BackKey onPress={fill} />
        </>
      )}
      <Films video={video} />
      {!hasPicture && (
        <Image aria-hidden source={{uri: DomainUtil.getImgUrl(cover)}} resizeMode="contain" style={styles.fill} />
      )}
      <Press
        aria-label="显示控制按钮"
        activeOpacity={1}
        style={styles.fill}
        onPress={({nativeEvent: {pageX, pageY}}) => controls.tap((frame.isTurned ? pageY : pageX) > frame.length / 2)}
      />
      {phase === 'playing' && !isRunning && <Waiting video={video} />}
      {phase === 'still' && (
        <View pointerEvents="box-none" style={styles.middle}>
          <Press aria-label="播放" style={styles.start} onPress={() => video.toggle()}>
            <Sign icon={Play} size={30} color={colours.onVeil} weight={2} />
          </Press>
        </View>
      )}
      {phase === 'failed' && (
        <View style={[styles.middle, styles.veil]}>
          <AdaptorText style={styles.word}>{video.failure}</AdaptorText>
          <FilmButton isMain onPress={() => video.goOn()}>
            重试
          </FilmButton>
        </View>
      )}
      {hasControls && (
        <Controls
          video={video}
          isTurned={frame.isTurned}
          acts={acts}
          onBack={isFullScreen ? fill : onBack}
          onFullScreen={fill}
          onHold={controls.show}
          onLessons={() => setListing(true)}
        />
      )}
      {video.isPreview && !isOver && (
        <View
          pointerEvents="box-none"
          style={[styles.preview, hasControls && styles.lowered, isFullScreen && styles.wide]}
        >
          {preview}
        </View>
      )}
      {phase === 'ended' && end}
      {phase === 'previewEnd' && previewEnd}
      {isListing && <Lessons video={video} onClose={() => setListing(false)} />}
    </View>
  );
});

/** The film, and behind it the last picture of the one before until the first of its own has come. */
const Films = observer(function Films({video}: {video: VideoModal}) {
  const {phase, film, take, behind} = video;
  return (
    <>
      {[
        behind && <FilmView key={behind.take} {...still(behind.film)} />,
        film && (
          <FilmView
            key={take}
            ref={controls => video.setControls(controls)}
            uri={DomainUtil.getImgUrl(film.address)}
            from={film.from}
            isPlaying={phase === 'playing'}
            rate={video.rate}
            onTime={(position, buffered) => video.onTime(position, buffered)}
            onRunning={running => video.onRunning(running)}
            onEnd={() => void video.onEnd()}
            onFail={() => video.onFail()}
            onRefused={() => video.refuse()}
          />
        ),
      ]}
    </>
  );
});

/** Gives the phone's whole screen to a film that fills it. */
function useScreen(video: VideoModal) {
  const {isFullScreen, isUpright} = video;
  useEffect(() => {
    if (!isFullScreen) return;
    void fillScreen(!isUpright);
    return () => void leaveScreen();
  }, [isFullScreen, isUpright]);
  useEffect(() => onScreenLeft(() => video.setFullScreen(false)), [video]);
}

/** Pauses while nobody watches, and goes on after a break of the network. */
function useAttention(video: VideoModal) {
  const navigation = useContext(NavigationContext);
  // A page that is opened from here has the user's attention.
  useEffect(() => navigation?.addListener('blur', () => video.pause()), [navigation, video]);
  useEffect(() => {
    const found = onConnected(() => video.goOn());
    // Nobody hears a film behind another app.
    const away = onForegroundChange(() => !isInForeground() && video.pause());
    return () => {
      found.remove();
      away.remove();
      video.leave();
    };
  }, [video]);
}

const nothing = () => {};

/** A film that only keeps its picture. */
const still = ({address, from}: {address: string; from: number}) => ({
  uri: DomainUtil.getImgUrl(address),
  from,
  isPlaying: false,
  rate: 1,
  onTime: nothing,
  onRunning: nothing,
  onEnd: nothing,
  onFail: nothing,
  onRefused: nothing,
});

/** Milliseconds in which nothing more of a film has come. */
const STALLED = 10_000;

/**
 * A player waits for good on a line that has died without a word. Each time it is given longer: on a weak line some phones don't tell
 * what has come.
 */
function useStall(video: VideoModal) {
  const {buffered, take} = video;
  const tries = useRef(0);
  useEffect(() => {
    let isOver = false;
    const askAnew = () => {
      if (isOver) return;
      tries.current++;
      video.goOn();
    };
    const timer = setTimeout(() => whenFound(askAnew), STALLED * 2 ** tries.current);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [video, buffered, take]);
}

/** Most jumps are over before anybody needs a sign. */
const Waiting = observer(function Waiting({video}: {video: VideoModal}) {
  useStall(video);
  const isLate = useLate();
  if (!useLate(SOON)) return null;
  return (
    <View style={[styles.middle, isLate && styles.veil, {pointerEvents: 'none'}]}>
      <View style={styles.wait}>
        <ActivityIndicator aria-label={readable('加载中', true)} size="large" color={colours.onVeil} />
      </View>
      {isLate && (
        <AdaptorText role="status" style={styles.word}>
          {STILL_WAITING}
        </AdaptorText>
      )}
    </View>
  );
});

/** Listens only while the film fills the screen: in browsers each listener lays a step that the back button takes. */
function BackKey({onPress}: {onPress(): void}) {
  useBackKey(() => {
    onPress();
    return true;
  });
  return null;
}

/**
 * The place of the player. Over the whole screen a film lies across; if the screen itself doesn't turn, as in some browsers, the
 * player does.
 */
function useFrame({isFullScreen, isUpright}: VideoModal) {
  const {width, height} = useWindowDimensions();
  const {top} = useSafeAreaInsets();
  if (!isFullScreen) return {isTurned: false, length: width, style: styles.page};
  const isTurned = Platform.OS === 'web' && !isUpright && height > width;
  // Browsers keep the app in a column on wide screens, which a film may leave.
  const over = Platform.OS === 'web' ? ({position: 'fixed'} as object as ViewStyle) : undefined;
  const style: ViewStyle = isTurned
    ? {
        width: height,
        height: width,
        left: (width - height) / 2,
        top: (height - width) / 2,
        transform: [{rotate: '90deg'}],
      }
    : {width, height, left: 0, top: over ? 0 : -top};
  return {isTurned, length: isTurned ? height : width, style: [styles.over, over, style]};
}

/** The lessons over the picture: nobody has to leave the full screen for another one. */
const Lessons = observer(({video, onClose}: {video: VideoModal; onClose(): void}) => (
  <View style={styles.fill}>
    <Press aria-label="关闭" activeOpacity={1} style={styles.fill} onPress={onClose} />
    <ScrollView style={styles.lessons}>
      {video.lessons.map(({id, title, duration}, index) => (
        <Press
          key={id}
          style={styles.lesson}
          onPress={() => {
            onClose();
            void video.play(index);
          }}
        >
          <AdaptorText
            byPeople
            numberOfLines={2}
            style={[styles.name, index === video.at && {fontWeight: '600', color: colours.onVeilLink}]}
          >
            {`${index + 1}  ${title}`}
          </AdaptorText>
          <AdaptorText style={styles.length}>{lengthText(duration)}</AdaptorText>
        </Press>
      ))}
    </ScrollView>
  </View>
));

const styles = StyleSheet.create({
  player: {backgroundColor: colours.stage, overflow: 'hidden'},
  page: {width: '100%', aspectRatio: 16 / 9},
  over: {position: 'absolute', zIndex: 1, backgroundColor: colours.film},
  fill: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0},
  middle: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
  },
  veil: {backgroundColor: colours.veil},
  word: {maxWidth: '80%', fontSize: type.text, lineHeight: 22, color: colours.onVeil, textAlign: 'center'},
  wait: {borderRadius: 32, padding: 12, backgroundColor: colours.veil},
  start: {
    width: 64,
    height: 64,
    alignItems: 'center',
    borderRadius: 32,
    paddingLeft: 4,
    backgroundColor: colours.veil,
  },
  // Films have their words at the lower edge.
  preview: {position: 'absolute', top: 10, right: 12},
  lowered: {top: 52},
  wide: {top: 76, right: 52},
  lessons: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: '46%',
    minWidth: 280,
    backgroundColor: colours.veil,
  },
  lesson: {flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52, paddingHorizontal: 20},
  name: {flex: 1, fontSize: type.body, lineHeight: 22, color: colours.onVeil},
  length: {fontSize: type.side, color: colours.onVeilSoft},
});
