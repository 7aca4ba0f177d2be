/*
 * Shows avatars, groups of pictures, slides and rich text, among them sources that are empty or
 * broken, to see what is drawn in their place. It keeps no state.
 */
import {AdaptorText} from '../AdaptorText.tsx';
import {Avatar} from '../Avatar.tsx';
import {Card} from '../Card.tsx';
import {PicturesView} from '../PicturesView.tsx';
import {RichText} from '../RichText.tsx';
import {RNImage} from '../RNImage.tsx';
import {Slides} from '../Slides.tsx';
import {html} from './html.ts';
import {sample} from './samples.ts';

/**
 * All are declared to be images. The third argument rises by 40 with each picture, so twelve of
 * them run from 0 to 440.
 */
const pictures = (count: number) =>
  PicturesView.formatResource(
    Array.from({length: count}, (_, index) => sample(400, 300, index * 40)),
    'image',
  );
/**
 * No type is given here, so it has to be found for each source: a sample picture, a name ending in
 * .mp4 and a data URI without a usable image.
 */
const mixed = PicturesView.formatResourceAutoGetType([sample(400, 300, 80), 'a.mp4', 'data:image/png,broken']);
/**
 * The radius is half the side, which makes a circle.
 */
const round = {width: 64, height: 64, borderRadius: 32};

/**
 * `drawNode` returns its own element for a `paipan` tag and undefined for other nodes. The
 * `typeof` test comes first because a node need not be an object with a tag.
 */
export const Pictures = () => (
  <>
    <Card style={{flexDirection: 'row', alignItems: 'center', gap: 12}}>
      <Avatar source={{uri: sample(80, 80, 210)}} size={64} />
      <Avatar name="山月不知" size={64} />
      <Avatar name="山月不知" size={28} />
      <RNImage source={{}} blurNum={10} style={round} />
      <RNImage source={{}} blurNum={10} isHunXing style={{width: 84, height: 64, borderRadius: 8}} />
    </Card>
    <Card>
      <PicturesView sources={pictures(1)} />
    </Card>
    <Card>
      <PicturesView sources={mixed} />
    </Card>
    <Card>
      <PicturesView sources={pictures(12)} />
    </Card>
    <Card>
      <Slides>
        {[20, 130, 260].map(hue => (
          <RNImage key={hue} source={{uri: sample(600, 260, hue)}} style={{height: 130, borderRadius: 10}} />
        ))}
      </Slides>
    </Card>
    <Card title="图文">
      <RichText
        html={html}
        drawNode={node =>
          typeof node === 'object' && node.tag === 'paipan' ? <AdaptorText>［这里是一张排盘］</AdaptorText> : undefined
        }
      />
    </Card>
  </>
);
