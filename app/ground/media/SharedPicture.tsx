import {useEffect, useState} from 'react';
import {Image} from 'react-native';
import {useScreen} from '../shell/screen.ts';

const MARGIN = 45;
/** The part of the screen's height: the targets for sharing stand below it. */
const MOST = 0.58;

/** A picture that is about to be shared, whole and in its own shape. */
export function SharedPicture({address}: {address: string}) {
  const screen = useScreen();
  const [shape, setShape] = useState(0);
  useEffect(() => {
    Image.getSize(
      address,
      (width, height) => setShape(height / width),
      () => {},
    );
  }, [address]);
  const width = Math.min(screen.width - 2 * MARGIN, (screen.height * MOST) / (shape || 1));
  return <Image source={{uri: address}} style={{width, height: width * shape, borderRadius: 8}} />;
}
