/*
 * Turns the places to share to into options for `BottomOptionModal`, which draws them and closes
 * the overlay. `BottomOptionModal` is rendered as an element, not through its own `show`, so the
 * picture and the sheet share one overlay and leave together. A pick reaches `share` as its scene,
 * while the options in `more` run their own `onPress`.
 */
import Aperture from 'lucide-react-native/icons/aperture';
import Download from 'lucide-react-native/icons/download';
import ImageIcon from 'lucide-react-native/icons/image';
import Link from 'lucide-react-native/icons/link';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Share2 from 'lucide-react-native/icons/share-2';
import Star from 'lucide-react-native/icons/star';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {brands, colours} from '../skins/look.ts';
import {BottomOptionModal, type BottomOptionProps} from './BottomOptionModal.tsx';
import {ShareScene} from './ShareScene.ts';
import {showSheet} from './Sheet.tsx';

/**
 * Their order here is the order in the grid. A new target needs only an entry, as long as the
 * page's `share` knows its scene.
 */
const targets = [
  {scene: ShareScene.SYSTEM, text: '分享给…', image: Share2, color: colours.soft},
  {scene: ShareScene.WE_CHAT, text: '微信', image: MessageCircle, color: brands.weChat},
  {scene: ShareScene.WE_CHAT_FRIEND_CIRCLE, text: '朋友圈', image: Aperture, color: brands.weChat},
  {scene: ShareScene.QQ, text: 'QQ', image: MessageSquare, color: brands.qq},
  {scene: ShareScene.QQ_ZONE, text: 'QQ 空间', image: Star, color: brands.qqZone},
  {scene: ShareScene.SAVE_TO_ALBUM, text: '存到相册', image: Download, color: colours.soft},
  {scene: ShareScene.IMAGE, text: '图片', image: ImageIcon, color: colours.soft},
  {scene: ShareScene.COPY_LINK, text: '复制链接', image: Link, color: colours.soft},
];

type ShareProps = {
  /** Runs with the picked target once the sheet is gone. */
  share?(scene: ShareScene): void;
  /**
   * Applies to the fixed targets only; `more` is not filtered.
   */
  hideShareScenes?: readonly ShareScene[];
  /** Ways of the page's own, after all others. */
  more?: BottomOptionProps['options'];
  /** What is shared, drawn above the sheet. */
  renderImage?: ReactNode;
};

/** The sheet with the places to share something to. */
export function BottomShareModal({share, hideShareScenes = [], more = [], renderImage}: ShareProps) {
  // `scene` is taken out of what the grid gets and lives on in the closure for `share`. With two
  // scenes hidden and one option in `more`, 8 - 2 + 1 = 7 options remain: a row of four and one of
  // three.
  const options = targets
    .filter(({scene}) => !hideShareScenes.includes(scene))
    .map(({scene, ...option}) => ({...option, onPress: () => share?.(scene)}));
  const sheet = <BottomOptionModal title="分享到" options={[...options, ...more]} />;
  if (!renderImage) return sheet;
  // `box-none` lets presses on the gap between picture and sheet through to what lies behind, and
  // the picture takes none itself.
  return (
    <View style={styles.both} pointerEvents="box-none">
      <View style={styles.image} pointerEvents="none">
        {renderImage}
      </View>
      <View>{sheet}</View>
    </View>
  );
}

BottomShareModal.show = (props: ShareProps) => showSheet(<BottomShareModal {...props} />);

const styles = StyleSheet.create({
  both: {flexShrink: 1, gap: 24},
  // On a small screen the picture gives way, not what can be pressed.
  image: {flexShrink: 1, alignItems: 'center', overflow: 'hidden'},
});
