import Lock from 'lucide-react-native/icons/lock';
import {useRef} from 'react';
import {StyleSheet, type TextStyle, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinText} from '../../ground/kit/money.ts';
import type {Node} from '../../../markup/parseHtml.ts';
import {pictureLink} from '../../ground/kit/html/pictureLink.ts';
import {type PicturesRef, PicturesView} from '../../ground/kit/PicturesView.tsx';
import {RichText} from '../../ground/kit/RichText.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {isVideo} from '../../ground/shell/checks.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {bbcodeToHtml, isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {articleElements, articleMarks, postElements, postMarks, withBreaks} from './markup.ts';
import {openLink} from './openLink.ts';
import type {Post} from './records.ts';

type Props = {
  post: Pick<Post, 'text' | 'realAttachments' | 'contentRealImgs' | 'isBuy' | 'price'>;
  /** The part that may be read before it is paid for. */
  taste?: string;
  textStyle?: TextStyle;
  /** Pays. A user who lacks coins and gets some is asked `again`. Missing if the page has a button of its own for that. */
  onBuy?(again: () => void): unknown;
};

/** Stands where a text has to be paid for, be it all of it or a section. */
const PayWall = ({price, onBuy}: Pick<Props, 'onBuy'> & {price: number}) => (
  <View style={styles.wall}>
    <Sign icon={Lock} size={22} color={colours.gold} />
    <AdaptorText style={styles.note}>作者为这部分内容设了价格</AdaptorText>
    {onBuy && <BuyButton small price={price} onBuy={onBuy} />}
  </View>
);

type BuyProps = {price: number; small?: boolean; onBuy: NonNullable<Props['onBuy']>};

export function BuyButton({price, small, onBuy}: BuyProps) {
  const buy = async () => {
    if (await confirm({title: `用 ${coinText(price)}阅读全文？`, action: `支付 ${coinText(price)}`}))
      await onBuy(() => void buy());
  };
  return <Button small={small} onPress={buy}>{`${coinText(price)} 阅读全文`}</Button>;
}

/** Articles show their pictures where they stand in the text; all others come below it. */
function laidOut(text: string, attachments: readonly string[]) {
  const sources = attachments.map(address => DomainUtil.getImgUrl(address));
  if (!isFormatted(text)) return {html: withBreaks(text), within: [], rest: sources};
  const within: string[] = [];
  // A picture fills its line. The line break behind it is dropped, or it would become an empty line.
  const html = bbcodeToHtml(text).replace(/\[attachment=(\d+)\](?:<br \/>)?/g, (_, number: string) => {
    const source = sources[Number(number) - 1];
    if (!source) return '';
    within.push(source);
    return `<img src="${source}" />`;
  });
  return {html, within, rest: sources.filter(source => !within.includes(source))};
}

/** What somebody has written, with its pictures; or the way to it, where it has a price. */
export function PostContent({post, taste, textStyle, onBuy}: Props) {
  const {text, realAttachments, contentRealImgs, isBuy, price} = post;
  const viewer = useRef<PicturesRef>(null);
  const wall = isBuy ? undefined : <PayWall price={price} onBuy={onBuy} />;
  if (wall && !text) {
    return (
      <>
        {taste !== undefined && <AdaptorText style={styles.text}>{taste}</AdaptorText>}
        {wall}
      </>
    );
  }
  const drawNode = (node: Node) => {
    if (typeof node === 'string') return undefined;
    // Charts come with the topic, whose writer was asked whether they are theirs. A text that claims to be one is not drawn.
    if (node.tag === 'paipan') return null;
    // They stand below the text, with what is attached.
    if (node.tag === 'img' && isVideo(node.attributes.src ?? '')) return null;
    return node.tag === 'paid' ? wall : undefined;
  };
  const {html, within, rest} = laidOut(text, realAttachments);
  const written = [...contentRealImgs.map(address => pictureLink(address).address).filter(Boolean), ...within];
  const sources = PicturesView.formatResourceAutoGetType([...written, ...rest]);
  return (
    <>
      <RichText
        html={html}
        {...(isFormatted(text) ? {only: articleElements, keeps: articleMarks} : {only: postElements, keeps: postMarks})}
        textStyle={[styles.text, textStyle]}
        drawNode={drawNode}
        openLink={link => void openLink(link)}
        openPicture={address => viewer.current?.open(Math.max(0, written.indexOf(address)))}
      />
      <View style={rest.length > 0 && styles.pictures}>
        <PicturesView ref={viewer} sources={sources} elsewhere={written.length} />
      </View>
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
