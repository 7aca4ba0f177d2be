/*
 * Shows the rooms that are live now above the broadcasts that are over, in one scrolling list. The
 * first answer about live rooms seeds the state of `Lives`, which asks again every ten seconds
 * while the page is in front, on return and on refresh. Past records come in pages through a
 * `PagedList`, which is fetched anew when a room drops out of the live ones, so that it can turn
 * up among the past. `LiveCard` and `pastCard` bring both kinds into the shape that `Entry` draws.
 */
import ChartNoAxesColumn from 'lucide-react-native/icons/chart-no-axes-column';
import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useEffectEvent, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {type NextPage, PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {type Live, askLives} from './askLives.ts';

/**
 * Derived from the contract, so a change to the reply shows up here as a type error.
 */
type Past = Reply<'liveRecord', 'selectRecordList'>['records'][number];

/** A room that ends goes from the list while somebody looks. */
const LOOK = 10_000;

/** The people who broadcast now, and those who have lately. */
export const LiveListPage = () => (
  <Page title="直播" scrolls={false} right={<TitleButton onPress={() => void gotoCheck('liveHome')}>开播</TitleButton>}>
    <Loaded load={askLives}>{rooms => <Lives first={rooms} />}</Loaded>
  </Page>
);

const fetchPast = async ({page, limit}: NextPage) =>
  (await ask('liveRecord', 'selectRecordList', {page, size: limit})).records;

/**
 * `first` only seeds the state: a later value of the prop would not be seen.
 */
function Lives({first}: {first: readonly Live[]}) {
  const [rooms, setRooms] = useState(first);
  // Kept in state so that the pages already fetched survive each render.
  const [past] = useState(() => new PagedList<Past>(fetchPast, {limit: 20, id: ({id}) => id}));
  // Read from the context because `useNavigation` throws outside a navigator. Here a missing one
  // just counts as being in front.
  const navigation = useContext(NavigationContext);
  const look = async () => {
    // A failed request gives back the list as it was: no card vanishes, and the check below finds
    // no ended room.
    const now = await askLives().catch(() => rooms);
    // Doesn't change `rooms` in this closure, so the comparison below still sets old against new.
    // With 7 and 9 before and 9 and 12 now, 7 is missing and the past is fetched again; a new 12
    // alone would not cause that.
    setRooms(now);
    // A room that has ended is among the past ones now. Users who have scrolled on keep their place.
    if (past.page < 2 && rooms.some(({id}) => !now.some(room => room.id === id))) void past.refresh();
  };
  useReturn(() => void look());
  // The timer is set up once, yet each tick must see the `rooms` of the latest render. A plain
  // closure in the effect would go on comparing with the first list and refresh the past again and
  // again after one room had ended.
  const lookAgain = useEffectEvent(() => void ((navigation?.isFocused() ?? true) && look()));
  useEffect(() => {
    const timer = setInterval(() => lookAgain(), LOOK);
    return () => clearInterval(timer);
  }, []);
  // The live rooms are the header of the past ones, so both scroll as one. A refresh settles when
  // both have been asked for again.
  return (
    <PagedRows
      list={past}
      row={pastCard}
      numColumns={2}
      columnWrapperStyle={styles.pair}
      contentContainerStyle={styles.list}
      ListHeaderComponent={<Now rooms={rooms} />}
      empty={<View />}
      onRefresh={() => Promise.all([look(), past.refresh()])}
    />
  );
}

function Now({rooms}: {rooms: readonly Live[]}) {
  // An odd number gives the first room a large card, so that the rest fill their pairs: 3 rooms
  // make one large and one pair. For an even number `undefined` takes the large place: 4 make two
  // pairs, and 0 leaves both parts empty.
  const [large, ...others] = rooms.length % 2 ? rooms : [undefined, ...rooms];
  return (
    <View style={styles.now}>
      {rooms.length > 0 ? (
        <View style={styles.head}>
          <SectionHead title="正在直播" note={String(rooms.length)} />
        </View>
      ) : (
        <View style={[styles.card, styles.nobody]}>
          <View style={styles.texts}>
            <AdaptorText style={styles.none}>现在没有人在直播</AdaptorText>
            <AdaptorText style={styles.name}>有问题可以直接问大师</AdaptorText>
          </View>
          <Button small kind="soft" onPress={() => void gotoCheck('rankPage')}>
            找大师
          </Button>
        </View>
      )}
      {large && <LiveCard live={large} isLarge />}
      <View style={styles.pairs}>
        {others.map(live => (
          <LiveCard key={live!.id} live={live!} />
        ))}
      </View>
      <View style={styles.head}>
        <SectionHead title="最近直播" />
      </View>
    </View>
  );
}

/**
 * `recordId` is what `LiveFinishPage` reads from its page data.
 */
const pastCard = (record: Past) => (
  <Entry
    {...record}
    mark={`已结束 · ${timestampFormat(record.stopTime)}`}
    onPress={() => void gotoCheck('liveFinish', undefined, {recordId: record.id})}
  />
);

/**
 * A live room has its category as an object, a past record as plain text. The name must stand
 * after the spread, or the object would win.
 */
const LiveCard = ({live, isLarge = false}: {live: Live; isLarge?: boolean}) => (
  <Entry
    {...live}
    category={live.category.name}
    isLarge={isLarge}
    isLive
    mark={`${live.count} 人在看`}
    onPress={() => void gotoCheck('liveRoomPlay', undefined, {roomId: live.id})}
  />
);

type EntryProps = {
  coverImg: string;
  title: string;
  /**
   * Empty text leaves out the tag.
   */
  category: string;
  /**
   * Shown for live rooms only; 0 reads as free.
   */
  price: number;
  user: {nickName: string; avatar: string};
  /**
   * The words on the cover: viewers for a live room, time of the end for a past one.
   */
  mark: string;
  isLive?: boolean;
  isLarge?: boolean;
  onPress(): void;
};

/**
 * Small cards keep room for two lines of title, 2 × 21 = 42, even if it needs one, so that the
 * feet of two neighbours stay level. Large ones have a row to themselves and add the avatar.
 */
const Entry = ({
  coverImg,
  title,
  category,
  price,
  user,
  mark,
  isLive = false,
  isLarge = false,
  onPress,
}: EntryProps) => (
  <Press style={[styles.card, !isLarge && styles.half]} activeOpacity={0.8} onPress={onPress}>
    <Image aria-hidden source={{uri: DomainUtil.getImgUrl(coverImg)}} style={styles.cover} />
    <View style={[styles.mark, isLive && styles.live]}>
      {isLive && <Sign icon={ChartNoAxesColumn} size={12} color={colours.onVeil} weight={3} />}
      <AdaptorText style={styles.figure}>{mark}</AdaptorText>
    </View>
    <View style={isLarge && styles.person}>
      {isLarge && <Avatar source={{uri: user.avatar}} name={user.nickName} size={40} />}
      <View style={isLarge && styles.texts}>
        <AdaptorText byPeople numberOfLines={2} style={[styles.title, !isLarge && styles.twoLines]}>
          {title}
        </AdaptorText>
        <View style={styles.foot}>
          {category !== '' && (
            <AdaptorText style={[styles.tag, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
              {category}
            </AdaptorText>
          )}
          <AdaptorText asWritten numberOfLines={1} style={[styles.name, styles.texts]}>
            {user.nickName}
          </AdaptorText>
          {isLive && <AdaptorText style={styles.name}>{price > 0 ? `¥${price}` : '免费'}</AdaptorText>}
        </View>
      </View>
    </View>
  </Press>
);

/**
 * `half` puts two cards in a row. On a width of 360 they start at 169.2 each, with the gap of 8
 * that makes 346.4, and the 13.6 left over is shared: 176 each. The cap of 49% is 176.4, so a card
 * alone in its row doesn't stretch across it.
 */
const styles = StyleSheet.create({
  list: {paddingTop: space.margin, paddingHorizontal: space.margin, gap: 8},
  now: {gap: 8},
  // In line with the heads of other lists.
  head: {marginTop: 8, marginHorizontal: 4},
  pair: {gap: 8},
  pairs: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  card: {justifyContent: 'flex-start', borderRadius: space.radius, backgroundColor: colours.card, overflow: 'hidden'},
  half: {flexBasis: '47%', flexGrow: 1, maxWidth: '49%'},
  cover: {width: '100%', aspectRatio: 16 / 9, backgroundColor: colours.hairline},
  mark: {
    position: 'absolute',
    top: 8,
    left: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 6,
    paddingHorizontal: 7,
    backgroundColor: colours.veil,
  },
  person: {flexDirection: 'row', alignItems: 'center', paddingLeft: 12},
  live: {backgroundColor: colours.red},
  figure: {fontSize: type.caption, lineHeight: 22, fontWeight: '500', color: colours.onVeil},
  title: {
    marginTop: 8,
    marginHorizontal: 10,
    fontSize: type.text,
    lineHeight: 21,
    fontWeight: '600',
    color: colours.ink,
  },
  none: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  twoLines: {minHeight: 42},
  foot: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 34, paddingHorizontal: 10, paddingBottom: 4},
  tag: {borderRadius: 4, paddingHorizontal: 6, fontSize: type.caption, lineHeight: 18, fontWeight: '600'},
  name: {fontSize: type.side, color: colours.faint},
  texts: {flex: 1},
  nobody: {flexDirection: 'row', alignItems: 'center', padding: space.padding},
});
