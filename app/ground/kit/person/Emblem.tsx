import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Crown from 'lucide-react-native/icons/crown';
import {StyleSheet, View} from 'react-native';
import type {Emblem as Kind} from '../../../../service/ground/account/faces.ts';
import {inFront} from '../Press.tsx';
import {Sign} from '../Sign.tsx';
import {colours} from '../../skins/look.ts';
import {Config} from './Config.ts';
import {readable} from '../../shell/I18n.ts';

export type {Kind as EmblemKind};

/** What somebody is, in the corner of their picture, which is so wide: a certified master, or a member. */
export function Emblem({kind, beside}: {kind: Kind | undefined; beside: number}) {
  const isMaster = kind === 'master';
  if (!kind || !(isMaster ? Config.isShowUserLevel : Config.vip.enable)) return null;
  // On a small picture a mark of the usual size would hide half of the face.
  const side = Math.min(16, Math.max(12, beside * 0.45));
  const circle = {width: side, height: side, borderRadius: side / 2};
  return (
    <View
      role="img"
      aria-label={readable(isMaster ? '认证大师' : kind.toUpperCase(), true)}
      style={[styles.mark, circle]}
    >
      {isMaster ? (
        <Sign icon={BadgeCheck} size={side - 2} color={colours.accentStrong} weight={2.4} />
      ) : (
        <Sign icon={Crown} size={side - 4} color={colours.gold} weight={2.4} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {
    // So does a small picture that takes presses.
    ...inFront,
    position: 'absolute',
    right: -2,
    bottom: -2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.card,
    pointerEvents: 'none',
  },
});
