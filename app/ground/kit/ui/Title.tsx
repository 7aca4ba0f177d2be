/*
 * Draws a page's title bar: a strip behind the status bar, a title, a back button on the left and
 * one optional entry on the right. Title and buttons lie in two layers of equal size, so the title
 * stays centred whatever the sides hold. Title works out styles and colours and passes its own
 * props on to Right, which chooses what to draw there.
 */
import {isValidElement, type ReactElement, type ReactNode} from 'react';
import {StatusBar, type StatusBarStyle, type StyleProp, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../AdaptorText.tsx';
import {PlainButton} from '../press/PlainButton.tsx';
import {Icon, type Picture} from './Icon.tsx';
import {IconSource} from './IconSource.tsx';
import {type Overrides, type Style, sheet, useStyles, useTheme} from './theme.ts';

/**
 * The bar and both layers in it share this height; the status bar's inset comes on top of it.
 */
const BAR = 44;
const over = {position: 'absolute', top: 0, left: 0, right: 0, height: BAR} as const;

/**
 * Pages can override these entries by key through the styles prop, so renaming one changes what
 * they may pass.
 */
const titleStyles = sheet(theme => ({
  state_bar__fill_background: {width: '100%', backgroundColor: '#fff'},
  container: {width: '100%', height: BAR, backgroundColor: '#fff'},
  translucent_container: {position: 'absolute', left: 0, right: 0, height: BAR, zIndex: 99},
  center_container: {...over, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 90},
  button_box: {...over, flexDirection: 'row'},
  left_container: {
    flex: 1,
    height: '100%',
    paddingLeft: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
  },
  right_container: {flex: 1, height: '100%', paddingRight: 5, flexDirection: 'row', justifyContent: 'flex-end'},
  back_icon: {width: 20, height: 20, tintColor: theme.title_color},
  back_icon_light: {tintColor: '#fff'},
  title: {fontSize: theme.title_font_size, fontWeight: theme.title_font_weight, color: theme.title_color},
  title_light: {color: '#fff'},
  right_text: {fontSize: 16, color: theme.theme_color},
  right_button: {height: 25, borderRadius: 999, alignItems: 'center', justifyContent: 'center'},
  right_button_text: {fontSize: 12, color: '#fff', fontWeight: theme.regular},
  right_image: {width: 20, height: 20},
  right_image_only: {width: 24, height: 24},
  right_image_text: {fontSize: 10, fontWeight: theme.regular, color: theme.text_l_color},
}));

export type KitTitleProps = {
  title?: string;
  /** The title stands beside the back arrow and belongs to its button. */
  leftTitle?: boolean;
  /** The bar floats over the page, below the status bar. */
  translucent?: boolean;
  /**
   * Colours the bar and, unless it floats, the strip above it. Without it a fixed bar is white and
   * a floating one has no ground.
   */
  backgroundColor?: string;
  /**
   * Painted over the strip behind the status bar; fully transparent unless given.
   */
  statusBarColor?: string;
  statusBarStyle?: StatusBarStyle;
  /**
   * With light-content the title and the default arrow turn white; the right side keeps its
   * colours.
   */
  titleContentTheme?: 'light-content' | 'dark-content';
  backIcon?: Picture | ReactElement;
  /**
   * Called after the theme's own back, in addition to it and not in its place.
   */
  onBack?(): void;
  /**
   * Replaces the whole right side; the other props for that side then have no effect.
   */
  rightComponent?(): ReactNode;
  /**
   * Drawn at 24 alone, or at 20 with rightText below it.
   */
  rightImage?: Picture;
  rightText?: string;
  rightIconStyle?: StyleProp<Style>;
  rightTextStyle?: StyleProp<Style>;
  /**
   * Counts only for an entry without an image.
   */
  rightShowAsButton?: boolean;
  rightButtonDisable?: boolean;
  onRightTextPress?(): void;
  styles?: Overrides<keyof ReturnType<typeof titleStyles>>;
};

export function Title(props: KitTitleProps) {
  const {title, leftTitle, translucent, backgroundColor, backIcon, onBack} = props;
  // An explicit statusBarStyle wins, then titleContentTheme, then dark-content.
  const {titleContentTheme, statusBarColor = '#00000000', statusBarStyle = titleContentTheme ?? 'dark-content'} = props;
  const styles = useStyles(titleStyles, props.styles);
  const {back} = useTheme();
  const {top} = useSafeAreaInsets();
  const light = titleContentTheme === 'light-content';
  // False when no colour is given; style arrays skip it, so the sheet's own background stays.
  const ground = backgroundColor !== undefined && {backgroundColor};
  const text = (
    <AdaptorText role="heading" numberOfLines={1} style={[styles.title, light && styles.title_light]}>
      {title}
    </AdaptorText>
  );
  // With an inset of 47 a fixed title takes 47 + 44 = 91 of the page's height. A floating one
  // takes none, as it is positioned absolutely at 47, and its status bar strip reaches up from
  // there by the negative top.
  return (
    <>
      {!translucent && <View style={[styles.state_bar__fill_background, {height: top}, ground]} />}
      <View style={[translucent ? [styles.translucent_container, {top}] : styles.container, ground]}>
        <StatusBar barStyle={statusBarStyle} />
        <View
          style={{position: 'absolute', top: -top, left: 0, right: 0, height: top, backgroundColor: statusBarColor}}
        />
        {!leftTitle && <View style={styles.center_container}>{text}</View>}
        <View style={styles.button_box} pointerEvents="box-none">
          <PlainButton
            aria-label="返回"
            style={styles.left_container}
            onPress={() => {
              back();
              onBack?.();
            }}
          >
            {isValidElement(backIcon) ? (
              backIcon
            ) : (
              <Icon source={backIcon ?? IconSource.back} style={[styles.back_icon, light && styles.back_icon_light]} />
            )}
            {leftTitle && <View style={{marginLeft: 5, flexShrink: 1}}>{text}</View>}
          </PlainButton>
          <View style={styles.right_container} pointerEvents="box-none">
            <Right {...props} sheet={styles} />
          </View>
        </View>
      </View>
    </>
  );
}

/**
 * The first case that fits decides: the page's own component, nothing at all, an image with or
 * without text, or text alone. The button fills the right half of the bar, so the area that takes
 * a press is larger than what is drawn.
 */
function Right({sheet: styles, ...props}: Omit<KitTitleProps, 'styles'> & {sheet: ReturnType<typeof titleStyles>}) {
  const {rightComponent, rightImage, rightText, rightShowAsButton, rightButtonDisable, onRightTextPress} = props;
  const {theme_color} = useTheme();
  if (rightComponent) return rightComponent();
  if (!rightImage && !rightText) return null;
  const asButton = rightShowAsButton && !rightImage;
  return (
    <PlainButton
      disabled={rightButtonDisable}
      onPress={onRightTextPress}
      aria-label={rightText}
      style={[packed, rightButtonDisable && {opacity: 0.4}]}
    >
      {rightImage ? (
        <View style={{alignItems: 'center'}}>
          <Icon
            source={rightImage}
            style={[rightText ? styles.right_image : styles.right_image_only, props.rightIconStyle]}
          />
          {!!rightText && (
            <AdaptorText style={[styles.right_image_text, props.rightTextStyle]}>{rightText}</AdaptorText>
          )}
        </View>
      ) : (
        // Drawn as a button, but the area around it takes the press: two of them would report it twice.
        <View style={[styles.right_button, asButton && {backgroundColor: theme_color, paddingHorizontal: 12}]}>
          <AdaptorText
            numberOfLines={1}
            style={[styles.right_text, asButton && styles.right_button_text, props.rightTextStyle]}
          >
            {rightText}
          </AdaptorText>
        </View>
      )}
    </PlainButton>
  );
}

/**
 * May stand below Right, which reads it only when drawn, after the module has loaded.
 */
const packed = {flex: 1, height: '100%', paddingRight: 10, alignItems: 'flex-end', justifyContent: 'center'} as const;
