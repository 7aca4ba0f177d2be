// The names under which sub-apps know the kit. Our own pages take `Page`, `Button` and the others of the folder above.
export {Toast} from '../Toast.tsx';
export {AdaptorText as Text} from '../AdaptorText.tsx';
export {Modal} from '../modals/Modal.tsx';
export {SimpleTabBar} from '../tabs/SimpleTabBar.tsx';
export {TabBar} from '../tabs/TabBar.tsx';
export {TabView} from '../tabs/TabView.tsx';
export {Button} from './Button.tsx';
export * from './containers.tsx';
export {Icon, type Picture} from './Icon.tsx';
export {IconSource} from './IconSource.tsx';
export {Image} from './Image.tsx';
export {ShareScene} from './ShareScene.ts';
export {getHexWithAlpha, ThemeContext, useStyles, useTheme, WithTheme} from './theme.ts';
export {Title} from './Title.tsx';
export {TitleWithButtons} from './TitleWithButtons.tsx';
