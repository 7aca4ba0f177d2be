export {handleUrl, linkTo} from './handleUrl.ts';
export {_handleOpenURL as openAddress, inlinkPage} from './inlinkPage.ts';
export {isOpenToLinks} from './isOpenToLinks.ts';
export {LinkingListener} from './LinkingListener.ts';
export {namedPage} from './namedPage.ts';
export {linkTargets} from './targets.ts';
