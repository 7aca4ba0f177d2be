/*
 * Turns a fixed table of share targets into the options of a bottom sheet. Targets that the caller
 * hides are left out, and the others keep the order of the table. A press hands the scene of its
 * row to `share`; what sharing means is up to the caller.
 */
import Aperture from 'lucide-react-native/icons/aperture';
import Download from 'lucide-react-native/icons/download';
import ImageIcon from 'lucide-react-native/icons/image';
import Link from 'lucide-react-native/icons/link';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Star from 'lucide-react-native/icons/star';
import {Sign} from '../Sign.tsx';
import {BottomOptionModal} from '../sheets/BottomOptionModal.tsx';
import {ShareScene} from '../ui/ShareScene.ts';

const targets = [
  {scene: ShareScene.QQ, text: 'QQ', icon: MessageSquare, color: '#12A8F0'},
  {scene: ShareScene.QQ_ZONE, text: 'QQ空间', icon: Star, color: '#F5B301'},
  {scene: ShareScene.WE_CHAT, text: '微信', icon: MessageCircle, color: '#07B75B'},
  {scene: ShareScene.WE_CHAT_FRIEND_CIRCLE, text: '朋友圈', icon: Aperture, color: '#07B75B'},
  {scene: ShareScene.SAVE_TO_ALBUM, text: '存到相册', icon: Download, color: '#646A73'},
  {scene: ShareScene.IMAGE, text: '图片', icon: ImageIcon, color: '#646A73'},
  {scene: ShareScene.COPY_LINK, text: '复制链接', icon: Link, color: '#646A73'},
];

export type ShareProps = {
  /** Runs with the picked target once the sheet is gone. */
  share?(scene: ShareScene): void;
  /**
   * Left out, it hides nothing.
   */
  hideShareScenes?: readonly ShareScene[];
};

/** Where something can be shared to. */
export function BottomShareModal({share, hideShareScenes = []}: ShareProps) {
  // Built anew at every render, so a changed `share` or list of hidden scenes takes effect at
  // once.
  const options = targets
    .filter(({scene}) => !hideShareScenes.includes(scene))
    .map(({scene, text, icon, color}) => ({
      text,
      // The size comes from whoever draws the option; the icon and its colour are bound here.
      image: ({size}: {size?: number}) => <Sign icon={icon} size={size} color={color} />,
      onPress: () => share?.(scene),
    }));
  return <BottomOptionModal options={options} />;
}
