import {NavigationContext} from '@react-navigation/native';
import {type ComponentType, type ReactNode, useContext} from 'react';
import {KeyboardAvoidingView, StatusBar, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {useBaseComponent} from '../../ground/kit/frame/useBaseComponent.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useBackKey} from '../../ground/kit/useBackKey.ts';
import {evenLines, wholeParts} from '../../ground/kit/webStyle.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {readable} from '../../ground/shell/I18n.ts';

type StageProps = {
  name: string;
  /** Asked before the back key leaves; true keeps the page open. */
  onBack?(): boolean;
  /** Over the whole window of a browser, beside the app's column. */
  fills?: boolean;
  children: ReactNode;
};

/** A page that is one picture from edge to edge. */
export function Stage({name, onBack, fills = false, children}: StageProps) {
  useBaseComponent(name);
  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.stage, fills && wholeWindow]}>
      <StatusBar barStyle="light-content" />
      {onBack && <BackKey onPress={onBack} />}
      {children}
    </KeyboardAvoidingView>
  );
}

/** Listens only where it is wanted: in browsers each listener lays a step that the back button takes. */
function BackKey({onPress}: {onPress(): boolean}) {
  const navigation = useContext(NavigationContext);
  useBackKey(() => (navigation?.isFocused() ?? true) && onPress());
  return null;
}

type WordsProps = {
  /** Stands above the words. */
  picture?: ReactNode;
  title?: string;
  text?: string;
  /** A way on, below the words. */
  children?: ReactNode;
};

/** Stands in the middle of the stage, in place of a picture. */
export const StageWords = ({picture, title, text, children}: WordsProps) => (
  <View pointerEvents="box-none" style={styles.words}>
    {picture}
    {title !== undefined && <AdaptorText style={styles.title}>{title}</AdaptorText>}
    {text !== undefined && <AdaptorText style={[styles.text, wholeParts(text)]}>{text}</AdaptorText>}
    {children}
  </View>
);

type SignProps = {
  icon: ComponentType<any>;
  label: string;
  /** Gold stands for gifts. */
  isGold?: boolean;
  disabled?: boolean;
  onPress(): void;
};

/** A round control over the picture. */
export const StageSign = ({icon, label, isGold = false, disabled, onPress}: SignProps) => (
  <Press aria-label={label} disabled={disabled} style={[styles.sign, isGold && styles.gold]} onPress={onPress}>
    <Sign icon={icon} size={20} color={isGold ? colours.gold : colours.onVeil} weight={2} />
  </Press>
);

type PillProps = {icon?: ComponentType<any>; children: string; isLive?: boolean; 'aria-label'?: string};

/** A figure over the picture. */
export const StagePill = ({icon, children, isLive = false, 'aria-label': label}: PillProps) => (
  <View aria-label={readable(label, true)} style={[styles.pill, isLive && styles.live]}>
    {icon && <Sign icon={icon} size={15} color={colours.onVeil} weight={2.2} />}
    <AdaptorText numberOfLines={1} style={styles.figure}>
      {children}
    </AdaptorText>
  </View>
);

const wholeWindow = {position: 'fixed', top: 0, right: 0, bottom: 0, left: 0, zIndex: 1} as object as ViewStyle;

const styles = StyleSheet.create({
  stage: {flex: 1, backgroundColor: colours.stage, overflow: 'hidden'},
  words: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 32,
  },
  title: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.onVeil, textAlign: 'center'},
  text: {fontSize: type.text, lineHeight: 22, color: colours.onVeilSoft, textAlign: 'center', ...evenLines},
  sign: {
    width: space.touch,
    height: space.touch,
    alignItems: 'center',
    borderRadius: space.touch / 2,
    // So that it can be found on the dark stage, too.
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colours.veilLine,
    backgroundColor: colours.veil,
  },
  gold: {backgroundColor: colours.goldSoft},
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    flexShrink: 1,
    height: 32,
    borderRadius: 16,
    paddingHorizontal: 11,
    backgroundColor: colours.veil,
  },
  live: {backgroundColor: colours.red},
  figure: {flexShrink: 1, fontSize: type.side, fontWeight: '500', color: colours.onVeil, fontVariant: ['tabular-nums']},
});
