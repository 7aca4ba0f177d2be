import {NavigationContext} from '@react-navigation/native';
import {type ReactNode, useContext, useState} from 'react';
import {Platform, ScrollView, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {router} from '../shell/router.ts';
import {colours, space} from '../skins/look.ts';
import {AboveKeyboard} from './frame/AboveKeyboard.tsx';
import {BackSwipe} from './frame/BackSwipe';
import {useBaseComponent} from './frame/useBaseComponent.ts';
import {useKeyScrolling} from './frame/useKeyScrolling.ts';
import {useFoot} from './frame/foot.ts';
import {useBottomInset} from './frame/useBottomInset.ts';
import {LacksOfButton} from './Lacking.tsx';
import {Lacks, LacksInUse} from './lacks.ts';
import {Title, type TitleProps} from './Title.tsx';
import {useBackKey} from './useBackKey.ts';

type PageProps = {
  /** Without one the page draws no title bar. */
  title?: string;
  /** The name under which its visits are told; the title unless it is given. */
  name?: string;
  /** More about the title bar: a title that can be pressed, for one. */
  bar?: Pick<TitleProps, 'left' | 'middle' | 'titleClickFunc' | 'leads' | 'hint' | 'hasEdge'>;
  /** At the right end of the title bar: a `TitleButton` or a `Menu`. */
  right?: ReactNode;
  /** Asked before the page closes, by its arrow, the back key or a swipe; true keeps it open. */
  onBack?(): unknown;
  /** False for a page whose content scrolls by itself, such as a list. */
  scrolls?: boolean;
  /** Stays at the bottom edge, above the keyboard: the place of the main button. */
  footer?: ReactNode;
  ground?: string;
  children?: ReactNode;
};

/** The frame of a page: title bar, safe areas, scrolling, and room for the keyboard. */
export function Page({
  title,
  name = title,
  bar,
  right,
  onBack,
  scrolls = true,
  footer,
  ground = colours.ground,
  children,
}: PageProps) {
  const {isStackPage} = useBaseComponent(name, title);
  const keys = useKeyScrolling();
  const measureFoot = useFoot();
  const [lacks] = useState(() => new Lacks());
  const {top, bottom} = useSafeAreaInsets();
  const footInset = useBottomInset();
  const back = () => {
    if (onBack?.() !== true) router.goBack();
  };
  const content = (
    <AboveKeyboard style={[styles.page, {backgroundColor: ground, paddingTop: title === undefined ? top : 0}]}>
      {onBack && <BackKey onPress={onBack} />}
      {title !== undefined && <Title text={title} onBack={isStackPage ? back : undefined} right={right} {...bar} />}
      {scrolls ? (
        <ScrollView
          ref={lacks.scroll}
          tabIndex={keys.tabIndex}
          onLayout={keys.measure}
          onContentSizeChange={keys.look}
          style={styles.content}
          contentContainerStyle={[styles.scrolled, {paddingBottom: footer ? space.margin : bottom + space.margin}]}
          keyboardShouldPersistTaps="handled"
        >
          {children}
        </ScrollView>
      ) : (
        <View style={styles.content}>{children}</View>
      )}
      {footer && (
        <View onLayout={measureFoot} style={[styles.footer, {paddingBottom: Math.max(footInset, 8)}]}>
          <LacksOfButton lacks={lacks} />
          {footer}
        </View>
      )}
    </AboveKeyboard>
  );
  return <LacksInUse value={lacks}>{content}</LacksInUse>;
}

/** Listens only for pages that want to be asked: in browsers each listener lays a step that the back button takes. */
function BackKey({onPress}: {onPress(): unknown}) {
  const navigation = useContext(NavigationContext);
  const staysOpen = () => onPress() === true;
  // Pages that lie below others are still there, and are not meant.
  useBackKey(() => (navigation?.isFocused() ?? true) && staysOpen());
  return Platform.OS === 'ios' && navigation ? <BackSwipe onSwipe={staysOpen} /> : null;
}

const styles = StyleSheet.create({
  page: {flex: 1},
  content: {flex: 1},
  scrolled: {flexGrow: 1},
  footer: {
    paddingTop: 8,
    paddingHorizontal: space.margin,
    borderTopWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
});
