import {Image, type ImageStyle, type ImageURISource, type StyleProp} from 'react-native';
import {DomainUtil} from '../network/DomainUtil.ts';
import {Picture} from '../skins/index.ts';
import {Press} from './Press.tsx';
import {PlatformUtil} from './ui/PlatformUtil.ts';

type AvatarProps = {
  /** An address, which may be a path of the service, or a picture of the app's own files. */
  source?: ImageURISource | number;
  style?: StyleProp<ImageStyle>;
  callBack?(): void;
  disabled?: boolean;
};

/** A user's picture in a circle. */
export function Avatar({source, style, callBack, disabled}: AvatarProps) {
  const side = PlatformUtil.getScreenWidth() / 10;
  const look = [{width: side, height: side, borderRadius: side / 2, marginRight: 5, backgroundColor: '#F5F5F5'}, style];
  const hasAddress = typeof source === 'object' && !!source?.uri;
  return (
    <Press
      aria-label="头像"
      reach={4}
      activeOpacity={0.8}
      // Without anything to do of its own it leaves presses to the row that it stands in.
      disabled={disabled || !callBack}
      role={callBack ? 'button' : 'img'}
      onPress={callBack}
    >
      {hasAddress || typeof source === 'number' ? (
        <Image source={hasAddress ? {...source, uri: DomainUtil.getImgUrl(source.uri!)} : source} style={look} />
      ) : (
        <Picture name="default_avatar.jpg" style={look} />
      )}
    </Press>
  );
}
