import {observer} from 'mobx-react-lite';
import {type ReactElement, useEffect, useEffectEvent, useState} from 'react';
import {AccessibilityInfo, ActivityIndicator, Animated, Easing, View} from 'react-native';
import {AdaptorText} from './AdaptorText.tsx';
import {nativeDriver} from './motion/motion.ts';
import {type OverlayHandle, showOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';
import {controller, type ToastOption, type ToastRecord} from './overlays/toastController.ts';
import {Icon} from './ui/Icon.tsx';
import {IconSource} from './ui/IconSource.tsx';
import {PlatformUtil} from './ui/PlatformUtil.ts';
import {type Overrides, sheet, useStyles} from './ui/theme.ts';

const FADE = 200;
const SECONDS = 3;

type Position = 'center' | 'bottom' | (string & {});

/**
 * Short messages over every screen that go away by themselves. Those in the middle are shown at once, each for itself; those at
 * the bottom wait for a free place. Durations are in seconds.
 */
export const Toast = {
  show: (message: string, duration?: number, position: Position = 'center', option?: ToastOption) =>
    notice(message, position, duration, undefined, option),
  showOption,
  /** The same, as some pages know it. */
  showWithButton: showOption,
  showWithIcon: (message: string, element: ReactElement, duration?: number) =>
    notice(message, 'center', duration, element),
  success: (message = '操作成功', duration?: number) =>
    notice(message, 'center', duration, <Icon source={IconSource.success} style={white} />),
  fail: (message = '操作失败', duration?: number) =>
    notice(message, 'center', duration, <Icon source={IconSource.failed} style={white} />),
  loading: (message = '加载中', duration?: number) =>
    notice(message, 'center', duration, <ActivityIndicator aria-hidden size={26} color="#FFF" />),
};

function showOption(message: string, option: ToastOption, duration?: number, position: Position = 'bottom') {
  notice(message, position, duration, undefined, option);
}

const white = {width: 26, height: 26, tintColor: '#FFF'};
let latest = 0;

function notice(message: string, position: Position, duration = SECONDS, element?: ReactElement, option?: ToastOption) {
  // Nothing else would ever take away a toast without an end.
  const toast: ToastRecord = {id: ++latest, message, option, duration: duration > 0 ? duration : SECONDS};
  AccessibilityInfo.announceForAccessibility(message);
  if (position === 'center') {
    const overlay = over(
      <ToastView toast={toast} position={position} element={element} onAnimationEnd={() => overlay.close()} />,
    );
    return;
  }
  controller.addToast(toast);
  const next = controller.canAdd() && controller.getNext();
  if (!next) return;
  controller.addShowIndex(next);
  controller.addShow(next.id, show(next, next.id));
}

const show = (toast: ToastRecord, id: number): OverlayHandle =>
  over(<ToastView toast={toast} onAnimationEnd={() => controller.onToastEnd(id, show)} />);

const over = (view: ReactElement) => showOverlay(view, {place: 'fill', modal: false});

const toastStyles = sheet(theme => ({
  container: {position: 'absolute', left: 0, right: 0},
  toast: {
    minWidth: 116,
    maxWidth: 300,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 30,
    paddingVertical: 15,
    borderRadius: 5,
    backgroundColor: theme.toast_background_color,
  },
  iconToast: {width: 116, height: 116, borderRadius: 10, paddingHorizontal: 0},
  optionToast: {
    width: PlatformUtil.getScreenWidth() - 40,
    maxWidth: PlatformUtil.getScreenWidth() - 40,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 10,
    paddingVertical: 15,
  },
  iconBox: {width: 26, height: 26, marginBottom: 10},
  message: {fontSize: 16, fontWeight: theme.bold, color: '#fff', textAlign: 'center'},
  centerMessage: {fontSize: 14, fontWeight: theme.medium},
  buttonText: {fontSize: 14, fontWeight: theme.bold, color: theme.theme_w_color},
  rightImage: {width: 20, height: 18, marginLeft: 5, tintColor: theme.theme_w_color},
}));

type ToastViewProps = {
  toast: ToastRecord;
  position?: Position;
  element?: ReactElement;
  onAnimationEnd(): void;
  styles?: Overrides<keyof ReturnType<typeof toastStyles>>;
};

export const ToastView = observer(function ToastView({
  toast,
  position,
  element,
  onAnimationEnd,
  ...props
}: ToastViewProps) {
  const styles = useStyles(toastStyles, props.styles);
  const [opacity] = useState(() => new Animated.Value(0));
  const end = useEffectEvent(onAnimationEnd);
  const {id, message, option, duration} = toast;
  useEffect(() => {
    const fade = (toValue: number) =>
      Animated.timing(opacity, {toValue, duration: FADE, easing: Easing.linear, useNativeDriver: nativeDriver});
    const life = Animated.sequence([fade(1), Animated.delay(duration * 1000), fade(0)]);
    life.start(({finished}) => finished && end());
    return () => life.stop();
  }, [opacity, duration]);

  const place = position === 'center' ? {top: PlatformUtil.getScreenHeight() / 2} : {bottom: controller.getBottom(id)};
  return (
    <Animated.View pointerEvents="box-none" style={[styles.container, place, {opacity}]}>
      <View
        // Browsers read out only these when they appear with their text.
        role="alert"
        pointerEvents={option ? 'auto' : 'none'}
        style={[styles.toast, element && styles.iconToast, option && styles.optionToast]}
      >
        {element && <View style={styles.iconBox}>{element}</View>}
        <AdaptorText
          numberOfLines={option || element ? 1 : 2}
          style={[styles.message, option ? {maxWidth: 200} : styles.centerMessage]}
        >
          {message}
        </AdaptorText>
        {option && (
          <Press reach={12} style={{flexDirection: 'row', alignItems: 'center'}} onPress={() => option.onPress?.()}>
            <AdaptorText style={styles.buttonText}> {option.message}</AdaptorText>
            <Icon source={IconSource.right} style={styles.rightImage} />
          </Press>
        )}
      </View>
    </Animated.View>
  );
});
