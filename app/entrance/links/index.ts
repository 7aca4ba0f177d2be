export {handleUrl, linkTo, type QueryMap} from './handleUrl.ts';
export {_handleOpenURL as openAddress, getLinkingUrl, inlinkPage} from './inlinkPage.ts';
export {type LinkHandler, LinkingListener} from './LinkingListener.ts';
export {namedPage} from './namedPage.ts';
export {linkTargets} from './targets.ts';
