import {useScreen} from '../../shell/screen.ts';
import {Card} from '../Card.tsx';
import {PicturesView} from '../PicturesView.tsx';
import {RNImage} from '../RNImage.tsx';

/** A coloured card of the given shape, so that the gallery needs no network. */
const sample = (width: number, height: number, hue: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="hsl(${hue} 60% 75%)"/></svg>`,
  )}`;

const pictures = (count: number) =>
  PicturesView.formatResource(
    Array.from({length: count}, (_, index) => sample(400, 300, index * 40)),
    'image',
  );

export function Pictures() {
  const totalWidth = useScreen().width - 56;
  return (
    <>
      <Card style={{flexDirection: 'row', gap: 12}}>
        <RNImage source={{uri: sample(80, 80, 210)}} style={{width: 72, height: 72, borderRadius: 36}} />
        <RNImage source={{}} blurNum={10} style={{width: 72, height: 72, borderRadius: 36}} />
        <RNImage source={{}} blurNum={10} isHunXing style={{width: 96, height: 72, borderRadius: 8}} />
      </Card>
      {[1, 2, 5].map(count => (
        <Card key={count}>
          <PicturesView sources={pictures(count)} maxWidth={200} totalWidth={totalWidth} />
        </Card>
      ))}
    </>
  );
}
