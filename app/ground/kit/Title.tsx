import {observer} from 'mobx-react-lite';
import {type ReactNode, useLayoutEffect, useState} from 'react';
import {StatusBar, type StatusBarStyle, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {Config} from '../shell/Config.ts';
import {LinearGradientColor} from '../shell/LinearGradientColor.ts';
import {currentLogin} from '../shell/login.ts';
import {getNavigation, type Page} from '../shell/navigation.ts';
import {getStyle, getThemeColor} from '../skins/index.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {AutoLockButton} from './AutoLockButton.tsx';
import {DropDownList, type DropDownListProps} from './DropDownList.tsx';
import {PictureView} from './PictureView.tsx';
import {Press} from './Press.tsx';
import {PrivateComponent} from './PrivateComponent.ts';
import {type RightFunction, TitleRight} from './frame/TitleRight.tsx';

export type TitleProps = {
  text?: string;
  /** Also of the right button's text, unless it has its own. */
  textColor?: string;
  /** Of the bar and of the status bar above it. */
  backgroundColor?: string;
  barStyle?: StatusBarStyle;
  height?: number;
  backTintColor?: string;
  /** Draws the back button. */
  isStackPage?: boolean;
  /** Asked when the back button is pressed; true keeps the page open. */
  callback?(): unknown;
  /** The page that the back button closes, or the name of the one that it opens. Without it the button does nothing. */
  that?: Page | string;
  isHiddenLeftButton?: boolean;
  leftFunction?: RightFunction;
  rightFunction?: RightFunction;
  rightBtnDisabled?: boolean;
  rightBtnMode?: number;
  rightTextColor?: string;
  /** Draws the menu where there is no right button. */
  isFunctionButton?: boolean;
  dropDownListData?: DropDownListProps['data'];
  ifUseitmes?: DropDownListProps['ifUseitmes'];
  titleClickFunc?(): void;
  /** The title offers a return to the top of the page and is drawn smaller. */
  isShowTopText?: boolean;
  /** Takes the place of everything at the right end. */
  right?: ReactNode;
};

type Look = {
  ink: string;
  height: number;
  arrow: number;
  title: {fontSize: number; fontWeight: 'bold' | 'normal'};
  /** The new bar leaves pictures with a style of their own uncoloured. */
  tintsAll: boolean;
};

const newLook: Look = {
  ink: '#333333',
  height: 44,
  arrow: 20,
  title: {fontSize: 17, fontWeight: 'bold'},
  tintsAll: false,
};
const oldLook: Look = {
  ink: '#FFFFFF',
  height: 50,
  arrow: 25,
  title: {fontSize: 20, fontWeight: 'normal'},
  tintsAll: true,
};

/** The bar at the top of a page, in the app's own form or the one that the build asks for. */
export function Title(props: TitleProps) {
  const Own = PrivateComponent.Title;
  if (Own) return <Own {...props} />;
  const {isUserNewTitleStyle = true} = Config as {isUserNewTitleStyle?: boolean};
  return isUserNewTitleStyle ? <NewTitle {...props} /> : <OldTitle {...props} />;
}

/** White, with dark content. */
export function NewTitle({backgroundColor, barStyle = 'dark-content', ...props}: TitleProps) {
  useWhiteRoot(backgroundColor === undefined);
  const {backTintColor = newLook.ink} = props;
  return (
    <Bar
      {...props}
      look={newLook}
      ground={backgroundColor ?? '#FFFFFF'}
      arrowColor={backTintColor}
      barStyle={barStyle}
    />
  );
}

/** In the theme's colour, with white content. */
export function OldTitle({backgroundColor, barStyle: _, ...props}: TitleProps) {
  const [themeColor] = useState(getThemeColor);
  return (
    <Bar
      {...props}
      look={oldLook}
      ground={backgroundColor ?? themeColor}
      arrowColor={props.textColor ?? oldLook.ink}
      barStyle={backgroundColor === undefined ? 'light-content' : 'dark-content'}
    />
  );
}

const isWhite = (colour: string) => /^(white|#fff(fff)?)$/i.test(colour);

/** Most themes have white signs, as they suit their old bars: on a white one they take the colour of its texts. */
function useSignColour(ground: string, {ink}: Look) {
  const [{imgColor}] = useState(() => getStyle('publicTitleStyle'));
  return isWhite(ground) && isWhite(imgColor) ? ink : imgColor;
}

/** Under a white bar the root is white too, as long as the bar is there. */
function useWhiteRoot(wanted: boolean) {
  const [white] = useState(wanted);
  useLayoutEffect(() => {
    if (!white) return;
    const owner = Symbol('title bar');
    LinearGradientColor.change(['#FFF', '#FFF', '#FFF', '#FFF'], owner);
    return () => LinearGradientColor.pre(owner);
  }, [white]);
}

/** What a bar knows of the page that it stands on. */
export const TitleAction = ({isStackPage = true}: Pick<TitleProps, 'isStackPage'>) => ({
  isStackPage: () => isStackPage,
  goBack(that: TitleProps['that']) {
    if (typeof that === 'object') getNavigation().closePage(that);
    else if (that) getNavigation().gotoPage(that);
  },
});

type BarProps = TitleProps & {look: Look; ground: string; arrowColor: string; barStyle: StatusBarStyle};

const Bar = observer(function Bar({look, ground, arrowColor, barStyle, height = look.height, ...props}: BarProps) {
  const {top} = useSafeAreaInsets();
  const signColor = useSignColour(ground, look);
  const {text = '', textColor = look.ink, titleClickFunc, isShowTopText} = props;
  const title = (
    <AdaptorText
      role="heading"
      numberOfLines={1}
      style={[styles.title, look.title, {color: textColor}, isShowTopText && {fontSize: 15, color: look.ink}]}
    >
      {text}
    </AdaptorText>
  );
  return (
    <View style={{paddingTop: top, backgroundColor: ground}}>
      <StatusBar barStyle={barStyle} />
      <View style={[styles.bar, {height}]}>
        <View style={styles.left}>
          <Left {...props} look={look} signColor={signColor} arrowColor={arrowColor} />
        </View>
        <View style={styles.middle}>{titleClickFunc ? <Press onPress={titleClickFunc}>{title}</Press> : title}</View>
        <View style={styles.right}>
          <Right {...props} look={look} signColor={signColor} textColor={textColor} />
        </View>
      </View>
    </View>
  );
});

type PartProps = TitleProps & {look: Look; signColor: string};

const Left = observer(function Left({look, signColor, arrowColor, ...props}: PartProps & {arrowColor: string}) {
  const [{backImg}] = useState(() => getStyle('publicTitleStyle'));
  const [hidden] = useState(props.isHiddenLeftButton ?? false);
  const {callback, that, leftFunction} = props;
  const action = TitleAction(props);
  const size = {width: look.arrow, height: look.arrow};
  if (action.isStackPage()) {
    const back = () => callback?.() === true || action.goBack(that);
    return (
      <Press aria-label="返回" reach={12} onPress={back}>
        <PictureView source={backImg} style={{...size, tintColor: arrowColor}} />
      </Press>
    );
  }
  if (!leftFunction || (!hidden && !currentLogin.isLogged())) return null;
  const {callBack, imgSource, textValue, label} = leftFunction;
  return (
    <Press aria-label={label ?? textValue} reach={12} style={styles.leftButton} onPress={() => callBack?.()}>
      <PictureView source={imgSource} style={{...size, tintColor: signColor}} />
      {!!textValue && <AdaptorText style={{fontSize: 15, color: look.ink}}>{textValue}</AdaptorText>}
    </Press>
  );
});

const Right = observer(function Right({look, signColor, right, ...props}: PartProps & {textColor: string}) {
  const [menu] = useState(props.isFunctionButton ?? false);
  const logged = currentLogin.isLogged();
  const {rightFunction, rightBtnMode = AutoLockButton.mode.unlocked, rightTextColor, textColor} = props;
  if (right !== undefined) return right;
  if (rightFunction) {
    // What only makes sense for a user is left out for a guest.
    const {isSearch, imgSource2: _i, callBack2: _c, disabled: _d, ...plain} = rightFunction;
    return (
      <TitleRight
        label={rightFunction.textValue ?? (isSearch ? '搜索' : undefined)}
        {...(logged ? rightFunction : plain)}
        tintColor={signColor}
        tintsAll={look.tintsAll}
        btnDisabled={props.rightBtnDisabled}
        mode={rightBtnMode}
        color={rightTextColor ?? textColor}
      />
    );
  }
  if (!logged || !menu) return null;
  return (
    <DropDownList
      data={props.dropDownListData}
      ifUseitmes={props.ifUseitmes}
      leftImg
      pullDownViewStle={{width: 25, height: 50, justifyContent: 'center'}}
      pullDownImg={look.tintsAll && {width: 25, height: 25, tintColor: '#fff'}}
    />
  );
});

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center'},
  left: {flex: 2, marginLeft: 15, flexDirection: 'row', alignItems: 'center'},
  leftButton: {flexDirection: 'row', alignItems: 'center', gap: 4},
  middle: {flex: 4, alignItems: 'center', justifyContent: 'center'},
  right: {flex: 2, marginRight: 18, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end'},
  title: {textAlign: 'center'},
});
