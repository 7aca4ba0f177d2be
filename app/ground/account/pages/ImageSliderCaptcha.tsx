/*
 * Lays a picture puzzle over the calling view and has its answer verified. One LoginImageCheckVm
 * holds the images, the position and the state: Puzzle draws the piece from it, and Slider writes
 * each movement back with dragTo, so piece and handle follow the same left. Letting go of the
 * handle runs verify, which on success tells the caller and then closes the overlay. The images
 * are asked for on mount, and the check is cleaned on unmount.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {type GestureResponderEvent, Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {showOverlay} from '../../kit/overlay.tsx';
import {Press} from '../../kit/Press.tsx';
import {slides} from '../../kit/press/slides.ts';
import {Sign} from '../../kit/Sign.tsx';
import {draggable} from '../../kit/webStyle.ts';
import {t, readable} from '../../shell/I18n.ts';
import {colours, type} from '../../skins/look.ts';
import {LoginImageCheckVm, XLength} from '../LoginImageCheckVm.ts';
import type {SliderCheckProps} from '../neighbours.ts';

/**
 * The piece is placed in it by locationY and left without any scaling, so another size here would
 * put the piece beside its gap.
 */
const PICTURE = {width: 269, height: 163};
/**
 * The handle is as wide as the piece, which keeps the two exactly below each other during a drag.
 */
const PIECE = 50;
const HANDLE = 44;
/** The step of a key: no larger than the service forgives. */
const STEP = 5;

/**
 * Wraps bare base64 in a data URI, which Image can take as its source.
 */
const png = (base64: string) => ({uri: `data:image/png;base64,${base64}`});

/** The puzzle that comes before a code is sent: a piece that is dragged into its gap. */
export const ImageSliderCaptcha = {
  /** `onClose` is told in any case. */
  show(props: SliderCheckProps, {onClose}: {onClose(): void}) {
    // The arrow reads overlay only when it is called, and by then the constant is set. Calling
    // close while the overlay is still being made would throw.
    const overlay = showOverlay(<Puzzle {...props} close={() => overlay.close()} />, {onClose});
  },
};

/**
 * The cross and a solved puzzle leave through the same close, so onClose alone doesn't tell the
 * caller which of them it was; onSuccess does.
 */
const Puzzle = observer(function Puzzle({send, onSuccess, close}: SliderCheckProps & {close(): void}) {
  // The initialiser runs once, so redraws keep the same check and with it the loaded images and
  // the position.
  const [check] = useState(() => new LoginImageCheckVm());
  useEffect(() => {
    void check.getSliderInfo();
    return () => check.clean();
  }, [check]);
  // Hands the caller's send to the check. The success callback calls onSuccess before close, so
  // the caller knows of the success before anything that closing sets off.
  const solve = () =>
    check.verify(send, () => {
      onSuccess();
      close();
    });
  // Both are read while an observer draws, and that is what moves the piece when dragTo changes
  // left. Until sliderInfo is there, only the empty frame shows.
  const {sliderInfo, sliderUIInfo} = check;
  return (
    <View role="dialog" aria-label={readable(t('bus.imageCheck.title'), true)} style={styles.card}>
      <AdaptorText role="heading" style={styles.title}>
        {t('bus.imageCheck.title')}
      </AdaptorText>
      <Press aria-label="关闭" style={styles.close} onPress={close}>
        <Sign icon={X} size={20} color={colours.faint} />
      </Press>
      <View style={styles.picture}>
        {sliderInfo && (
          <>
            <Image source={png(sliderInfo.srcImage)} style={PICTURE} />
            <Image
              source={png(sliderInfo.markImage)}
              style={[styles.piece, {top: sliderInfo.locationY, left: sliderUIInfo.left}]}
            />
          </>
        )}
      </View>
      <Slider check={check} onRelease={() => void solve()} />
      <AdaptorText role="alert" style={styles.problem}>
        {check.problem}
      </AdaptorText>
    </View>
  );
});

/**
 * Has two faces: a handle to drag, or, after a failure, a track that is one large button for
 * retry.
 */
const Slider = observer(function Slider({check, onRelease}: {check: LoginImageCheckVm; onRelease(): void}) {
  const {left, sliderInnerColor, sliderOuterColor, sliderOuterBorder, tipText} = check.sliderUIInfo;
  // Holds the pageX at which the finger came down. A touch passes on its distance from there: down
  // at 120 and now at 165 gives dragTo(45), wherever the handle stood before. It is a ref because
  // nothing drawn depends on it.
  const start = useRef(0);
  const hasFailed = check.state === 'loadFailed' || check.state === 'tooManyFailures';
  const track = [styles.track, {backgroundColor: sliderOuterColor, borderColor: sliderOuterBorder}];
  // This return must stay below the useRef, since hooks have to run in the same order on every
  // draw.
  if (hasFailed) {
    const text = check.state === 'loadFailed' ? 'LoadFailed' : 'Errors';
    return (
      <Press style={track} onPress={() => void check.retry()}>
        <AdaptorText style={[styles.tip, {color: colours.red}]}>
          {t(`ModuleLogin.ImageSliderCaptcha.${text}`)}
        </AdaptorText>
      </Press>
    );
  }
  // The handle claims the touch and refuses to hand it over, so a scrolling parent can't take a
  // drag halfway. Keys count from the present left instead of a starting point: at 40, two steps
  // of 5 lead to 50. Its own left and top are one less, because absolute children are placed
  // inside the track's border of 1; at 0 its edge therefore meets the edge of the picture.
  return (
    <View style={track}>
      <AdaptorText style={styles.tip}>
        {check.state === 'loading' ? t('ModuleLogin.ImageSliderCaptcha.Loading') : tipText}
      </AdaptorText>
      <View
        {...slides(steps => check.dragTo(left + steps * STEP), onRelease)}
        aria-label={t('ModuleLogin.ImageSliderCaptcha.Default')}
        aria-valuemin={XLength.min}
        aria-valuemax={XLength.max}
        aria-valuenow={left}
        style={[styles.handle, {left: left - 1, backgroundColor: sliderInnerColor}]}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={({nativeEvent}: GestureResponderEvent) => void (start.current = nativeEvent.pageX)}
        onResponderMove={({nativeEvent}: GestureResponderEvent) => check.dragTo(nativeEvent.pageX - start.current)}
        onResponderRelease={onRelease}
      >
        <Sign icon={ArrowRight} size={20} color={left ? colours.onStrong : colours.soft} />
      </View>
    </View>
  );
});

/**
 * The picture clips what it holds, so the piece can't be seen outside its rounded frame.
 */
const styles = StyleSheet.create({
  card: {width: 300, alignSelf: 'center', alignItems: 'center', borderRadius: 14, backgroundColor: colours.card},
  title: {fontSize: type.bar, fontWeight: '600', color: colours.ink, lineHeight: 24, marginVertical: 16},
  close: {position: 'absolute', top: 6, right: 4, alignItems: 'center'},
  picture: {...PICTURE, borderRadius: 8, overflow: 'hidden', backgroundColor: colours.ground},
  piece: {position: 'absolute', width: PIECE, height: PIECE},
  track: {
    width: PICTURE.width,
    height: HANDLE,
    marginTop: 12,
    borderWidth: 1,
    borderRadius: HANDLE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tip: {fontSize: type.side, color: colours.soft},
  // Always there, so that the slider stays where the finger finds it.
  problem: {minHeight: 20, lineHeight: 20, marginVertical: 10, fontSize: type.side, color: colours.red},
  handle: {
    position: 'absolute',
    top: -1,
    width: PIECE,
    height: HANDLE,
    borderRadius: HANDLE / 2,
    boxShadow: `0 1px 4px ${colours.dim}`,
    alignItems: 'center',
    justifyContent: 'center',
    ...draggable,
  },
});
