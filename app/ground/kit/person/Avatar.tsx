import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Crown from 'lucide-react-native/icons/crown';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Avatar as Picture} from '../Avatar.tsx';
import {Sign} from '../Sign.tsx';
import {colours, type} from '../../skins/look.ts';
import {Config} from './Config.ts';
import {isSomebody, openPerson} from './openPerson.ts';

export const VIP_TYPE = {vip: 0, svip: 1} as const;

type Props = {
  source?: string;
  name?: string;
  size?: number;
  userId?: number;
  /** A certified master: the mark goes before that of a member. */
  isShowAttestation?: boolean;
  /** One of `VIP_TYPE`. */
  vipType?: unknown;
  /** Writes without a name. */
  isAnonymous?: boolean;
  /** Has asked to stay hidden. */
  hideGZInfo?: boolean;
  disabled?: boolean;
  callBack?(): void;
  onToUserDataPage?(): void;
};

/** Somebody's picture with what they are. A press leads to their page, but never to that of somebody who hides. */
export function Avatar({
  source,
  name,
  size = 40,
  userId,
  isShowAttestation,
  vipType,
  isAnonymous = false,
  hideGZInfo = false,
  disabled = false,
  callBack,
  onToUserDataPage,
}: Props) {
  const isHidden = isAnonymous || hideGZInfo;
  const open = (id: number) => () => {
    openPerson(id);
    onToUserDataPage?.();
  };
  const press =
    callBack ?? (isSomebody(userId) && !isHidden && Config.avatar.isGotoUserData ? open(userId) : undefined);
  const isCertified = Config.isShowUserLevel && isShowAttestation;
  return (
    // No wider than the picture, or the mark would stand at the far end of a column.
    <View style={{width: size, height: size}}>
      <Picture
        source={{uri: isHidden ? undefined : source}}
        name={isAnonymous ? '匿' : isHidden ? '' : name}
        size={size}
        onPress={disabled ? undefined : press}
      />
      {!isHidden && (
        <View style={styles.corner}>
          {isCertified ? (
            <View role="img" aria-label="认证大师" style={styles.mark}>
              <Sign icon={BadgeCheck} size={14} color={colours.accentStrong} weight={2.4} />
            </View>
          ) : (
            <VipLogo userVip={{type: vipType}} mode="head" />
          )}
        </View>
      )}
    </View>
  );
}

type VipProps = {userVip?: {type?: unknown}; mode?: 'default' | 'head'};

/** Says that somebody is a member, in the corner of a picture or beside a name. */
export function VipLogo({userVip, mode = 'default'}: VipProps) {
  const kind = userVip?.type;
  if (!Config.vip.enable || typeof kind !== 'number' || kind < 0) return null;
  const word = kind === VIP_TYPE.vip ? 'VIP' : 'SVIP';
  if (mode === 'head') {
    return (
      <View role="img" aria-label={word} style={styles.mark}>
        <Sign icon={Crown} size={12} color={colours.gold} weight={2.4} />
      </View>
    );
  }
  return <AdaptorText style={styles.vip}>{word}</AdaptorText>;
}

type Level = {levelName: string};

/** The level of a master in a line with other things. It goes without saying which craft it is. */
export const levelText = (level: Level | undefined) => level?.levelName.replace('六爻', '');

/** The same as a mark of its own. */
export function LevelIcon({userLevel}: {userLevel?: Level}) {
  if (Config.appName !== 'Sx' || !userLevel || !Config.personal.showAuthenticationBtn) return null;
  return (
    <AdaptorText style={[styles.level, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
      {levelText(userLevel)}
    </AdaptorText>
  );
}

const styles = StyleSheet.create({
  corner: {position: 'absolute', right: -2, bottom: -2, pointerEvents: 'none'},
  mark: {
    width: 16,
    height: 16,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.card,
  },
  vip: {
    paddingHorizontal: 5,
    borderRadius: 4,
    backgroundColor: colours.goldSoft,
    fontSize: type.caption,
    fontWeight: '600',
    color: colours.gold,
  },
  level: {paddingHorizontal: 5, borderRadius: 4, fontSize: type.caption, overflow: 'hidden'},
});
