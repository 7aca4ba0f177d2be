/*
 * Draws a tinted box with a soft edge behind its content and keeps it as tall as the content. The
 * content reports its height through `onLayout`, which goes into state and renders the shadow
 * anew. `ShadowView` is the same card with fixed looks and a switch to leave the shadow out.
 */
import {type ReactNode, useState} from 'react';
import {type StyleProp, View, type ViewProps, type ViewStyle} from 'react-native';
import {getScreenWidth} from '../shell/screen.ts';

const FIRST_HEIGHT = 200;

type CardProps = ViewProps & {
  boxShadowWidth?: number;
  shadowColor?: string;
  /** How far the shadow fades out. */
  shadowBorder?: number;
  shadowRadius?: number;
  shadowOpacity?: number;
  shadowOffset?: {x?: number; y?: number};
  /** Of the shadow, until the content's own height is known. */
  defaultHeight?: number;
};

/** Content on a soft shadow that follows its height. */
export function BoxShadowCard({
  boxShadowWidth: width = getScreenWidth(),
  shadowColor = '#999999',
  shadowBorder = 4,
  shadowRadius: borderRadius = 4,
  shadowOpacity: opacity = 0.1,
  shadowOffset: {x: left = 0, y: top = 0} = {},
  defaultHeight,
  children,
  ...rest
}: CardProps) {
  // `||` makes a `defaultHeight` of 0 fall back to 200 as well. Once the content is laid out its
  // own height replaces this, and later changes of the prop have no effect.
  const [height, setHeight] = useState(defaultHeight || FIRST_HEIGHT);
  // One number serves as blur and as spread: 4 gives `0 0 4px 4px`.
  const boxShadow = `0 0 ${shadowBorder}px ${shadowBorder}px ${shadowColor}`;
  // Only the height is measured. The width stays as given, so a card narrower than the default has
  // to pass its own. The opacity fades fill and edge but not the content, which is a sibling and
  // not a child.
  const shadow = {width, height, left, top, borderRadius, opacity, boxShadow, backgroundColor: shadowColor};
  return (
    <View {...rest}>
      <View aria-hidden pointerEvents="none" style={[{position: 'absolute'}, shadow]} />
      <View onLayout={event => setHeight(event.nativeEvent.layout.height)}>{children}</View>
    </View>
  );
}

type ShadowProps = {
  /** Leaves the content alone. */
  shadowDisable?: boolean;
  /**
   * Left out, it and `height` go on as undefined, so the card's defaults apply.
   */
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The shadow that most cards have. */
export function ShadowView({shadowDisable, style, width, height, children}: ShadowProps) {
  // `style` is dropped here along with the shadow. Switching this while shown changes the tree, so
  // the children mount anew and lose their state.
  if (shadowDisable) return children;
  return (
    <BoxShadowCard
      style={style}
      boxShadowWidth={width}
      defaultHeight={height}
      shadowColor="#AAA"
      shadowBorder={5}
      shadowRadius={12}
      shadowOpacity={0.1}
    >
      {children}
    </BoxShadowCard>
  );
}
