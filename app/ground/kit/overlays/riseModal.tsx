import {type ReactNode, useState} from 'react';
import {Animated, Dimensions, Easing, StyleSheet, View} from 'react-native';
import {COLUMN, useScreen} from '../../shell/screen.ts';
import {colours} from '../../skins/look.ts';
import {AutoLockButton} from '../AutoLockButton.tsx';
import {onBackKey} from '../../platform/backKey';
import {move} from '../motion/motion.ts';
import type {OverlayHandle} from '../overlay.tsx';
import {destroySiblingByIndex, overlayAt, positionOf, pushOverlay} from './overlayStack.ts';

/** A sheet keeps the pace of the one before it unless it brings its own. */
let duration = 300;

class Sheet {
  /** 0 below the screen's edge, 1 open. */
  readonly risen = new Animated.Value(0);
  readonly overlay: OverlayHandle;
  private leaving = false;
  private readonly forgetBackKey = onBackKey(() => {
    this.close();
    return true;
  });

  constructor(view: ReactNode, height: number | undefined, onMaskPress: (() => void) | undefined) {
    const pressMask = () => {
      this.close();
      onMaskPress?.();
    };
    this.overlay = pushOverlay(<RiseSheet risen={this.risen} height={height} onMaskPress={pressMask} view={view} />, {
      // Others may take it away too, as the top of the stack.
      onClose: () => {
        this.forgetBackKey();
        sheets.splice(sheets.indexOf(this), 1);
      },
    });
    move(this.risen, 1, {duration, easing: Easing.out(Easing.ease)});
  }

  close() {
    if (this.leaving) return;
    this.leaving = true;
    this.forgetBackKey();
    move(this.risen, 0, {duration, easing: Easing.inOut(Easing.ease), onEnd: this.overlay.close});
  }
}

const sheets: Sheet[] = [];

/** Slides a view up from the bottom edge; without a height it fills the screen. Returns its position in the overlay stack. */
export function showRiseModal(view: ReactNode, height?: number, pace?: number, onMaskPress?: () => void) {
  if (pace) duration = pace;
  const sheet = new Sheet(view, height || undefined, onMaskPress);
  sheets.push(sheet);
  return positionOf(sheet.overlay);
}

/**
 * Slides the sheet at this position down, or the newest one. The callback runs when it is gone, so that it may open the next
 * dialog.
 */
export function closeRiseModal(callback?: () => void, index?: number) {
  const overlay = index === undefined ? sheets.at(-1)?.overlay : overlayAt(index);
  const sheet = sheets.find(open => open.overlay === overlay);
  if (sheet) sheet.close();
  else if (index !== undefined) destroySiblingByIndex(index);
  if (!callback) return;
  if (overlay) void overlay.closed.then(callback);
  else callback();
}

export const getFullScreenWidth = () => Math.min(Dimensions.get('screen').width, COLUMN);

type RiseSheetProps = {risen: Animated.Value; height: number | undefined; onMaskPress(): void; view: ReactNode};

function RiseSheet({risen, height, onMaskPress, view}: RiseSheetProps) {
  const window = useScreen();
  const [full] = useState(window.height);
  const below = risen.interpolate({inputRange: [0, 1], outputRange: [height ?? full, 0]});
  return (
    <View style={styles.layer} role="dialog">
      <Animated.View style={[styles.dim, {opacity: risen}]} />
      <AutoLockButton aria-label="关闭" activeOpacity={1} style={styles.mask} onPress={onMaskPress} />
      <Animated.View style={[styles.sheet, {height: height ?? '100%', transform: [{translateY: below}]}]}>
        {view}
        <View style={styles.filler} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {flex: 1},
  dim: {position: 'absolute', inset: 0, backgroundColor: 'rgba(0,0,0,0.3)'},
  mask: {flex: 1, minHeight: 0},
  sheet: {maxHeight: '100%', borderTopLeftRadius: 16, borderTopRightRadius: 16, overflow: 'hidden'},
  filler: {flexGrow: 1, backgroundColor: colours.card},
});
