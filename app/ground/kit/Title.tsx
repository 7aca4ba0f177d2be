import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {observer} from 'mobx-react-lite';
import type {ComponentType, ReactNode} from 'react';
import {StatusBar, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Badge} from './Badge.tsx';
import {type Sending, useSending} from './lacks.ts';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

export type TitleProps = {
  text?: string;
  /** Draws the arrow at the left end. */
  onBack?(): void;
  /** Takes the arrow's place. */
  left?: ReactNode;
  right?: ReactNode;
  titleClickFunc?(): void;
  /** A press on the title leads to another page, and a sign behind it says so. */
  leads?: boolean;
  /** Takes the text's place, such as the writer of what is being read. */
  middle?: ReactNode;
  /** Stands in the text's place for the moment, and changes nothing of the page's name. */
  hint?: string;
  /** Sets it off from the content that slides away below it, if that is white, too. */
  hasEdge?: boolean;
  /** In the theme's colour, as on the casting tab alone. */
  coloured?: boolean;
};

/** The bar at the top of a page, with the room for the status bar above it. */
export function Title({
  text = '',
  onBack,
  left,
  right,
  titleClickFunc,
  leads = false,
  middle,
  hint,
  hasEdge = false,
  coloured = false,
}: TitleProps) {
  const {top} = useSafeAreaInsets();
  const colour = coloured ? colours.onStrong : colours.ink;
  // With the arrow alone there is room for a long title.
  const isPlain = !left && !right;
  const isSlim = isPlain || middle !== undefined;
  const shown = hint ?? text;
  const title =
    middle ??
    (shown !== '' && (
      <AdaptorText
        role="heading"
        aria-level={1}
        numberOfLines={1}
        style={[styles.title, {color: colour}, hint !== undefined && {fontSize: type.text, fontWeight: '400'}]}
      >
        {shown}
      </AdaptorText>
    ));
  return (
    <View style={{paddingTop: top, backgroundColor: coloured ? colours.accentStrong : colours.card}}>
      <StatusBar barStyle={coloured && colour === colours.onStrong ? 'light-content' : 'dark-content'} />
      <View style={styles.bar}>
        <View style={[styles.side, isSlim && styles.slim]}>
          {left ??
            (onBack && (
              <Press aria-label="返回" style={styles.back} onPress={onBack}>
                <Sign icon={ChevronLeft} size={26} color={colour} />
              </Press>
            ))}
        </View>
        {titleClickFunc ? (
          <Press style={[styles.middle, styles.line, styles.leading]} onPress={titleClickFunc}>
            {title}
            {leads && <Sign icon={ChevronRight} size={18} color={colours.soft} />}
          </Press>
        ) : (
          <View style={[styles.middle, isPlain && styles.broad]}>{title}</View>
        )}
        <View style={[styles.side, styles.right, isSlim && styles.slim]}>{right}</View>
      </View>
      {hasEdge && <View style={styles.edge} />}
    </View>
  );
}

type TitleButtonProps = Sending & {
  /** What it says, or what its icon does. */
  children: string;
  icon?: ComponentType<any>;
  /** Something new waits behind it. */
  dot?: boolean;
  disabled?: boolean;
};

/** At the right end of a title bar: a word or a sign. */
export const TitleButton = observer(function TitleButton(props: TitleButtonProps) {
  const {children, icon, dot = false, disabled = false} = props;
  const {isOff, press} = useSending(props);
  return (
    <Press
      aria-label={icon && (dot ? `${children}，有更新` : children)}
      disabled={disabled}
      style={styles.button}
      onPress={() => void press()}
    >
      {icon ? (
        <View>
          <Sign icon={icon} size={24} color={disabled ? colours.outline : colours.ink} />
          {dot && <Badge />}
        </View>
      ) : (
        <AdaptorText
          numberOfLines={1}
          style={[styles.word, {color: disabled || isOff ? colours.faint : colours.accentStrong}]}
        >
          {children}
        </AdaptorText>
      )}
    </Press>
  );
});

const styles = StyleSheet.create({
  // Takes no room: what lies below stays where it is when it comes.
  edge: {position: 'absolute', right: 0, bottom: 0, left: 0, height: 1, backgroundColor: colours.hairline},
  bar: {flexDirection: 'row', alignItems: 'center', height: space.touch},
  // Both ends have the same share, so that the title stands in the middle.
  side: {flexGrow: 1, flexShrink: 1, flexBasis: 88, flexDirection: 'row', alignItems: 'center'},
  slim: {flexBasis: 44},
  right: {justifyContent: 'flex-end'},
  middle: {flexShrink: 1, minWidth: 0, maxWidth: '60%'},
  broad: {maxWidth: '76%'},
  leading: {minWidth: space.touch},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  title: {flexShrink: 1, fontSize: type.title, fontWeight: '600', textAlign: 'center'},
  back: {alignItems: 'center', paddingHorizontal: 6},
  button: {paddingHorizontal: 12, flexShrink: 1},
  word: {fontSize: type.text},
});
