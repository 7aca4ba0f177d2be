import {Image, type ImageProps} from 'react-native';
import {type BlurProps, StandIn, standIn} from './pictures/blurred.tsx';

/** A picture, or a sign in its place while it is private. */
export function RNImage({blurNum, isHunXing, ...props}: ImageProps & BlurProps) {
  const sign = standIn({blurNum, isHunXing});
  if (sign) return <StandIn of={sign} style={props.style} />;
  return props.source ? <Image {...props} /> : null;
}
