/*
 * Fixes a page's main buttons to its bottom edge in three forms: one button, a pair, or icons
 * beside a button. Each form draws two things: `BottomBox`, which lies over the page, and
 * `BottomView`, a spacer in the flow that makes up for the room the box covers. Both must get the
 * same `hide`, and the spacer the style that sets the button's height, or the two drift apart.
 */
import type {ReactNode} from 'react';
import {type StyleProp, type TextStyle, View, type ViewProps, type ViewStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {PlainButton, type PlainButtonProps} from '../press/PlainButton.tsx';
import {RowAlignCenter, RowEvenlyAlignCenter} from '../ui/containers.tsx';
import {Icon, type Picture} from '../ui/Icon.tsx';
import type {Style} from '../ui/theme.ts';
import {useBottomInset} from '../ui/useBottomInset.ts';

export const DEFAULT_BUTTON_HEIGHT = 48;
const PADDING = 15;

/** A page's main buttons, fixed to its bottom edge. */
export function BottomBox({hide, style, ...props}: ViewProps & {hide?: boolean}) {
  // The hook comes before the return for `hide`, because React needs the same hooks in every
  // render.
  const inset = useBottomInset();
  if (hide) return null;
  // The bottom inset goes on top of the box's own padding; the caller's style comes last and can
  // replace either.
  return <View {...props} style={[box, {paddingBottom: PADDING + inset}, style]} />;
}

/** Stands in the flow of the page, as high as the box, so that the last of the content scrolls clear of it. */
export function BottomView({hide, style}: {hide?: boolean; style?: StyleProp<ViewStyle>}) {
  const inset = useBottomInset();
  if (hide) return null;
  // A list is read entry by entry and not flattened, so a height inside a nested list isn't found.
  const heights = (Array.isArray(style) ? style : [style]).map(entry => (entry as ViewStyle | undefined)?.height);
  // The last number other than 0 wins: of 60 followed by '100%' it is 60, since a percentage can't
  // be added up.
  const height = heights.findLast(entry => typeof entry === 'number' && entry !== 0) as number | undefined;
  // Button height, padding above and below, and inset: 48 + 2 * 15 = 78 where the inset is 0. A
  // change to the box's padding has to be made here too.
  return <View style={{width: '100%', height: (height ?? DEFAULT_BUTTON_HEIGHT) + 2 * PADDING + inset}} />;
}

export function BottomButton({hide, ...button}: PlainButtonProps & {hide?: boolean}) {
  return (
    <>
      <BottomView hide={hide} style={button.style} />
      <BottomBox hide={hide}>
        <PlainButton {...button} style={[{width: '100%', height: DEFAULT_BUTTON_HEIGHT}, button.style]} />
      </BottomBox>
    </>
  );
}

type PairProps = ViewProps & {cancel: PlainButtonProps; confirm: PlainButtonProps; space?: number; hide?: boolean};

/**
 * `style` goes to the box and also to the spacer, which reads its height; the buttons take theirs
 * from `cancel` and `confirm`.
 */
export function BottomPairButton({cancel, confirm, space = 15, ...props}: PairProps) {
  return (
    <>
      <BottomView hide={props.hide} style={props.style} />
      <BottomBox {...props}>
        <RowAlignCenter style={{width: '100%'}}>
          <PlainButton {...main} status="inverted" {...cancel} style={[half, cancel.style]} />
          <View style={{width: space}} />
          <PlainButton {...main} {...confirm} style={[half, confirm.style]} />
        </RowAlignCenter>
      </BottomBox>
    </>
  );
}

/**
 * `label` is what screen readers say; without one it is the text, so an icon without text needs
 * it.
 */
export type BottomIcon = {source: Picture; text?: string; onPress?(): void; style?: StyleProp<Style>; label?: string};

type IconProps = {
  button: PlainButtonProps;
  icons: BottomIcon[];
  imageStyle?: StyleProp<Style>;
  textStyle?: StyleProp<TextStyle>;
  hide?: boolean;
};

export function BottomButtonWithIcon({button, icons, imageStyle, textStyle, hide}: IconProps) {
  const icon = ({source, text, label = text, onPress, style}: BottomIcon, index: number): ReactNode => {
    // An icon without text takes up the room that the text would have had.
    const size = text ? 24 : 44;
    return (
      <PlainButton key={index} aria-label={label} onPress={onPress} style={cell}>
        <Icon source={source} style={[{width: size, height: size}, imageStyle, style]} />
        {!!text && <AdaptorText style={[{fontSize: 12, color: '#333'}, textStyle]}>{text}</AdaptorText>}
      </PlainButton>
    );
  };
  return (
    <>
      <BottomView hide={hide} style={button.style} />
      <BottomBox hide={hide} style={{paddingLeft: 0}}>
        <RowAlignCenter style={{width: '100%'}}>
          <RowEvenlyAlignCenter
            style={{alignSelf: 'stretch', width: iconArea(icons), paddingRight: icons.length ? 15 : 0}}
          >
            {icons.map(icon)}
          </RowEvenlyAlignCenter>
          <PlainButton {...main} {...button} style={[{flex: 1}, button.style]} />
        </RowAlignCenter>
      </BottomBox>
    </>
  );
}

/**
 * The width kept for the icons: 30 for the edges, 25 or 15 between neighbours, and 24 or 44 per
 * icon. Three icons with text take 30 + 50 + 72 = 152. The first icon decides for the whole row
 * whether there is text.
 */
function iconArea(icons: BottomIcon[]) {
  const count = icons.length;
  // Without icons the sum would still leave the 30 of the edges, or fail on reading the first
  // icon.
  if (count === 0) return 0;
  return icons[0].text ? 30 + 25 * (count - 1) + 24 * count : 30 + 15 * (count - 1) + 44 * count;
}

/**
 * Spread ahead of a button's own props, so those can replace each of these.
 */
const main = {fill: 'contained', rounded: true, height: DEFAULT_BUTTON_HEIGHT} as const;
const half = {flex: 1};
const cell = {width: 50, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center'} as const;
const box: ViewStyle = {
  position: 'absolute',
  bottom: 0,
  left: 0,
  right: 0,
  padding: PADDING,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: '#fff',
  borderTopWidth: 0.2,
  borderBottomWidth: 0.2,
  borderColor: '#0000001A',
};
