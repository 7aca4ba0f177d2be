import Lock from 'lucide-react-native/icons/lock';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {BROWSE_TYPE} from '../../ground/kit/pictures/ImageBrowse.tsx';
import {PicturesView} from '../../ground/kit/PicturesView.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {isVideo} from '../../ground/shell/checks.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {Post} from './records.ts';

type Props = {
  post: Pick<Post, 'text' | 'realAttachments' | 'isBuy' | 'price'>;
  /** What may be read of it before it is paid for. */
  taste?: string;
  onBuy(): unknown;
};

/** What somebody has written, with its pictures; or the way to it, where it has a price. */
export function PostContent({post, taste, onBuy}: Props) {
  const {text, realAttachments, isBuy, price} = post;
  if (!isBuy) {
    const buy = async () => {
      if (await confirm({title: `用 ${coinText(price)}阅读全文？`, action: `支付 ${coinText(price)}`})) await onBuy();
    };
    return (
      <>
        {taste !== undefined && <AdaptorText style={styles.text}>{taste}</AdaptorText>}
        <View style={styles.wall}>
          <Sign icon={Lock} size={22} color={colours.gold} />
          <AdaptorText style={styles.note}>作者为这篇内容设了价格</AdaptorText>
          <Button small onPress={buy}>{`${coinText(price)} 阅读全文`}</Button>
        </View>
      </>
    );
  }
  const sources = realAttachments.map(address => ({
    url: DomainUtil.getImgUrl(address),
    type: isVideo(address) ? BROWSE_TYPE.VIDEO : BROWSE_TYPE.PICTURE,
  }));
  return (
    <>
      <AdaptorText selectable style={styles.text}>
        {text}
      </AdaptorText>
      {sources.length > 0 && (
        <View style={styles.pictures}>
          <PicturesView sources={sources} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  text: {fontSize: type.body, lineHeight: 28, color: colours.ink},
  pictures: {marginTop: 12},
  wall: {
    alignItems: 'center',
    gap: 10,
    marginTop: 12,
    padding: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.goldSoft,
  },
  note: {fontSize: type.side, color: colours.gold},
});
