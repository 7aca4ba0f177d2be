import {StyleSheet} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Avatar as Picture} from '../Avatar.tsx';
import {colours, type} from '../../skins/look.ts';
import {Config} from './Config.ts';
import type {EmblemKind} from './Emblem.tsx';
import {isSomebody, openPerson} from './openPerson.ts';

export const VIP_TYPE = {vip: 0, svip: 1} as const;

type Props = {
  source?: string;
  name?: string;
  size?: number;
  userId?: number;
  emblem?: EmblemKind;
  /** Writes without a name. */
  isAnonymous?: boolean;
  /** Has asked to stay hidden. */
  hideGZInfo?: boolean;
  /** Their name stands beside it as a link. */
  isNamed?: boolean;
};

/** Somebody's picture with what they are. A press leads to their page, but never to that of somebody who hides. */
export function Avatar({
  source,
  name,
  size = 40,
  userId,
  emblem,
  isAnonymous = false,
  hideGZInfo = false,
  isNamed,
}: Props) {
  const isHidden = isAnonymous || hideGZInfo;
  const leads = isSomebody(userId) && !isHidden && Config.avatar.isGotoUserData;
  return (
    <Picture
      source={{uri: isHidden ? undefined : source}}
      name={isAnonymous ? '匿' : isHidden ? '' : name}
      size={size}
      emblem={isHidden ? undefined : emblem}
      isNamed={isNamed}
      onPress={leads ? () => openPerson(userId) : undefined}
    />
  );
}

/** Says beside a name that somebody is a member. */
export function VipLogo({userVip}: {userVip?: {type?: unknown}}) {
  const kind = userVip?.type;
  if (!Config.vip.enable || typeof kind !== 'number' || kind < 0) return null;
  return <AdaptorText style={styles.vip}>{kind === VIP_TYPE.vip ? 'VIP' : 'SVIP'}</AdaptorText>;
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
