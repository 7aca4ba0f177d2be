import Camera from 'lucide-react-native/icons/camera';
import {alert} from '../../ground/kit/overlays/alert.ts';
import {DropDownList} from '../../ground/kit/DropDownList.tsx';
import {BottomShareModal} from '../../ground/kit/BottomShareModal.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {sharing} from '../web/index.ts';

const ownItems = [
  {img: Camera, text: 'public.shareManger.diy1'},
  {img: Camera, text: 'public.shareManger.diy2'},
] as const;

const share = (scene: string) =>
  void sharing.use.shareWebPage({scene, title: 'Ruvazu', desc: '', webPageUrl: DomainUtil.getUrl('/')}).catch(() => {});

const actions = [
  {key: 'message', function: () => alert('这是消息中心绑定方法')},
  {key: 'share', function: () => void BottomShareModal.show({share})},
];

/** Shows the menu of a title bar, with items of its own, and the sheet for sharing. */
export const ShareMenuPage = () => (
  <Page
    title="下拉菜单 分享 UI"
    right={<DropDownList data={actions} ifUseitmes={{message: true, share: true}} listDiyItems={ownItems} />}
  />
);
