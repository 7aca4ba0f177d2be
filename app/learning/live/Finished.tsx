/*
 * Draws the page that closes a broadcast, for three uses told apart by the optional props. An
 * outcome adds the anchor's card with figures, ticket money and givers; an anchor adds a row to
 * follow that person and a button that leads on; a title names a broadcast looked up afterwards.
 * Without any of them only the length and the way back remain. It fetches nothing itself, and the
 * givers open in a sheet from the same outcome.
 */
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Faces} from '../../ground/kit/Faces.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import {lengthText} from '../player/index.ts';
import type {Outcome} from './LiveVm.ts';

type Props = {
  /**
   * In seconds, as lengthText also gets them from the clock of the running broadcast.
   */
  duration: number;
  /** The title of a broadcast that is looked up later. */
  title?: string;
  /** Only the anchor hears how it went. */
  outcome?: Outcome;
  /** The anchor, for those who have watched. */
  anchor?: {userId: number; nickName: string; avatar: string};
};

/** What stands there when a broadcast is over. */
export function Finished({duration, title, outcome, anchor}: Props) {
  const {top, bottom} = useSafeAreaInsets();
  // The figures are shown even at 0, while the lines on tickets and givers appear only when there
  // are some. Coins are divided by ten for the unit named beside them, so 125 coins count as 12.5.
  // A title is tested against undefined, so an empty one still takes its line. At most three
  // givers show their faces, but the number beside them counts the whole list. With an anchor, the
  // way back becomes the quieter of two buttons.
  return (
    <View style={[styles.end, {paddingTop: top + 48, paddingBottom: bottom + 24}]}>
      <AdaptorText role="alert" style={styles.title}>
        直播已结束
      </AdaptorText>
      <AdaptorText style={styles.length}>{`直播时长：${lengthText(duration)}`}</AdaptorText>
      {title !== undefined && (
        <AdaptorText byPeople numberOfLines={2} style={styles.about}>
          {title}
        </AdaptorText>
      )}
      {outcome && (
        <View style={styles.card}>
          <View style={styles.figures}>
            <Figure value={NumberUtil.formatNumber(outcome.viewers)} name="人看过" />
            <Figure value={NumberUtil.formatNumber(outcome.followers)} name="新关注" />
            <Figure value={NumberUtil.formatNumber(outcome.coins / 10)} name="易币打赏" />
          </View>
          {outcome.tickets.number > 0 && (
            <AdaptorText style={styles.tickets}>{ticketsText(outcome.tickets)}</AdaptorText>
          )}
          {outcome.givers.length > 0 && (
            <Press style={styles.givers} onPress={() => showGivers(outcome)}>
              <Faces
                people={outcome.givers
                  .slice(0, 3)
                  .map(({avatar, nickName}) => ({headPhotoSource: avatar, name: nickName}))}
              />
              <AdaptorText style={styles.gifts}>{`${outcome.givers.length} 人送了礼物`}</AdaptorText>
            </Press>
          )}
        </View>
      )}
      {anchor && (
        <View style={[styles.card, styles.person]}>
          <Avatar source={{uri: anchor.avatar}} name={anchor.nickName} size={40} />
          <AdaptorText asWritten numberOfLines={1} style={styles.name}>
            {anchor.nickName}
          </AdaptorText>
          <AttentionButton userId={anchor.userId} isCloseModal />
        </View>
      )}
      <View style={styles.rest} />
      {anchor && <Button onPress={() => router.navigate('排盘')}>去占问</Button>}
      <Button kind={anchor ? 'soft' : 'main'} onPress={() => router.goBack()}>
        返回
      </Button>
    </View>
  );
}

/**
 * Takes text that is already formatted, so that the caller decides on units and rounding.
 */
const Figure = ({value, name}: {value: string; name: string}) => (
  <View style={styles.figure}>
    <AdaptorText style={styles.value}>{value}</AdaptorText>
    <AdaptorText style={styles.caption}>{name}</AdaptorText>
  </View>
);

/**
 * When the money goes back, the share is left out, since the anchor gets none to speak of: 8
 * tickets then read as 8 refunds. The ten minutes are written into the words and match
 * Config.shortest, 600,000 milliseconds; whoever changes one has to change the other.
 */
const ticketsText = ({number, share, goBack}: Outcome['tickets']) =>
  goBack ? `直播不到十分钟，${number} 位观众的票款会退回` : `${number} 位观众付费观看，您的分成 ${coinText(share)}`;

/**
 * Shows every giver with the money given, in the order of the outcome. The user id is the key, so
 * the list must hold each person once, with their gifts already added up.
 */
const showGivers = ({givers}: Outcome) =>
  showSheet(
    <Sheet title="送礼物的人" choices>
      {givers.map(({userId, nickName, avatar, money}) => (
        <PersonRow key={userId} name={nickName} picture={avatar} note={coinText(money)} />
      ))}
    </Sheet>,
  );

/**
 * The page covers its parent to hide the picture behind it. The empty view with flex 1 takes the
 * spare height and pushes the buttons to the lower edge.
 */
const styles = StyleSheet.create({
  end: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    gap: 12,
    paddingHorizontal: space.padding,
    backgroundColor: colours.stage,
  },
  title: {fontSize: type.sign, lineHeight: 32, fontWeight: '600', color: colours.onVeil, textAlign: 'center'},
  length: {
    marginTop: -8,
    marginBottom: 12,
    fontSize: type.text,
    lineHeight: 22,
    color: colours.onVeilSoft,
    textAlign: 'center',
  },
  about: {marginBottom: 12, fontSize: type.bar, lineHeight: 24, color: colours.onVeil, textAlign: 'center'},
  card: {borderRadius: space.radius, backgroundColor: colours.card},
  figures: {flexDirection: 'row', paddingVertical: 20},
  figure: {flex: 1, alignItems: 'center', gap: 2},
  value: {fontSize: type.sign, lineHeight: 30, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  caption: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  tickets: {
    marginHorizontal: space.padding,
    paddingBottom: 16,
    fontSize: type.text,
    lineHeight: 22,
    color: colours.ink,
    textAlign: 'center',
  },
  givers: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 10,
    minHeight: space.row,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colours.hairline,
    marginHorizontal: space.padding,
  },
  gifts: {fontSize: type.text, color: colours.ink},
  person: {flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingHorizontal: space.padding},
  name: {flex: 1, fontSize: type.body, fontWeight: '600', color: colours.ink},
  rest: {flex: 1},
});
