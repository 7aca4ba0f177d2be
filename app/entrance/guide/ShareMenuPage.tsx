/*
 * Draws a sample page whose title bar holds a menu of four rows. One raises an alert, one opens
 * the bottom sheet and hands it `share`, which the sheet calls with a scene, and two carry no
 * handler.
 */
import Camera from 'lucide-react-native/icons/camera';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Share from 'lucide-react-native/icons/share-2';
import {alert} from '../../ground/kit/overlays/alert.ts';
import {BottomShareModal} from '../../ground/kit/BottomShareModal.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {t} from '../../ground/shell/I18n.ts';
import {sharing} from '../web/index.ts';

/**
 * Title and address are the same for every scene. The empty catch keeps a failed share from
 * becoming an unhandled rejection.
 */
const share = (scene: string) =>
  void sharing.use.shareWebPage({scene, title: 'Ruvazu', desc: '', webPageUrl: DomainUtil.getUrl('/')}).catch(() => {});

/**
 * A function, so that `t` looks the texts up on each render and not once at import.
 */
const rows = () => [
  {
    text: t('public.tabPageName.news'),
    picture: MessageSquareText,
    onPress: () => void alert('这是消息中心绑定方法'),
  },
  {text: t('bus.personal.myAttention.share'), picture: Share, onPress: () => void BottomShareModal.show({share})},
  {text: t('public.shareManger.diy1'), picture: Camera},
  {text: t('public.shareManger.diy2'), picture: Camera},
];

/** Shows the menu of a title bar, with items of its own, and the sheet for sharing. */
export const ShareMenuPage = () => <Page title="下拉菜单 分享 UI" right={<Menu rows={rows()} />} />;
