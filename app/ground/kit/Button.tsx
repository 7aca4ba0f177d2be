import {observer} from 'mobx-react-lite';
import type {ComponentType} from 'react';
import {ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {type Sending, useSending} from './lacks.ts';
import {Press} from './Press.tsx';
import {useRunning} from './press/useRunning.ts';
import {Sign} from './Sign.tsx';
import {evenLines} from './webStyle.ts';

type ButtonKind = 'main' | 'soft' | 'plain' | 'danger';

export type ButtonProps = Sending & {
  /** Names the act: 发布, 支付 ¥30, 删除. */
  children: string;
  /** One main button a page, in its footer. */
  kind?: ButtonKind;
  /** A few words below, such as a price. */
  note?: string;
  icon?: ComponentType<any>;
  /** Stands beside a text, such as 关注 in a person's row. */
  small?: boolean;
  /** While a promise that this returns is open, the button is busy and takes no further press. */
  onPress?(): unknown;
  busy?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export const Button = observer(function Button(props: ButtonProps) {
  const {children, kind = 'main', note, icon, small = false, busy, disabled = false, style} = props;
  const {isOff, press} = useSending(props);
  const {running, working: works, run} = useRunning(press);
  const working = busy || works;
  const {ground, text} = lookOf(kind, working, disabled || isOff);
  const colour = {color: text};
  return (
    <Press
      disabled={disabled}
      resting={busy || running}
      aria-busy={working}
      reach={small ? 5 : undefined}
      style={[styles.button, small && styles.small, {backgroundColor: ground}, style]}
      onPress={() => void run()}
    >
      {working && <ActivityIndicator aria-hidden size="small" color={text} />}
      {icon && !working && <Sign icon={icon} size={18} color={text} weight={2.2} />}
      <View style={styles.words}>
        <AdaptorText
          byApp
          style={[styles.text, small && styles.smallText, note !== undefined && styles.aboveNote, colour]}
          numberOfLines={2}
        >
          {children}
        </AdaptorText>
        {note !== undefined && (
          <AdaptorText style={[styles.note, colour]} numberOfLines={2}>
            {note}
          </AdaptorText>
        )}
      </View>
    </Press>
  );
});

function lookOf(kind: ButtonKind, working: boolean, disabled: boolean) {
  if (disabled) return {ground: colours.hairline, text: colours.soft};
  if (kind === 'main') {
    return working
      ? {ground: colours.accentSoft, text: colours.accentStrong}
      : {ground: colours.accentStrong, text: colours.onStrong};
  }
  if (kind === 'soft') return {ground: colours.accentSoft, text: colours.accentStrong};
  if (kind === 'danger') return {ground: colours.redSoft, text: colours.red};
  return {ground: colours.ground, text: colours.soft};
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: space.button,
    borderRadius: space.button / 2,
    paddingHorizontal: 16,
  },
  small: {minHeight: 34, borderRadius: 17, paddingHorizontal: 16, gap: 4},
  words: {flexShrink: 1},
  // Only large letters need the second line.
  text: {fontSize: type.body, fontWeight: '600', textAlign: 'center', ...evenLines},
  smallText: {fontSize: type.text},
  // Both have air above and below them in a button of the usual height.
  aboveNote: {lineHeight: 20},
  note: {fontSize: type.caption, lineHeight: 14, fontWeight: '500', textAlign: 'center'},
});
