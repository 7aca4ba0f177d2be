/*
 * Offers a paid broadcast: its cover, title and anchor, and a button with the price. Pressing it
 * hands the order to buyHere(), along with the ways to carry on. Once bought, onBought enters the
 * room through LiveRoomPlayVm; the payment also carries the page and roomId to go to. Leaving this
 * page aborts the signal given to the payment.
 */
import X from 'lucide-react-native/icons/x';
import {useEffect, useState} from 'react';
import {Image, ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {Log} from '../../ground/shell/Log.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {buyHere} from '../../money/payments/index.ts';
import type {ActiveRoom} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';
import {Stage, StageSign} from './Stage.tsx';

/**
 * Shown above the button and again in the payment, so both places give the same promise.
 */
const NOTE = '付一次看完整场，不到十分钟自动退款';

/** What somebody sees of a broadcast before they have paid for it. */
export function Ticket({room}: {room: ActiveRoom}) {
  const {top, bottom} = useSafeAreaInsets();
  // The cover is half as wide as the window is high, and 16:9. In a window 400 high that makes 200
  // by 112.5, which leaves room for the title. In a tall, narrow window maxWidth caps it at the
  // full width.
  const {height} = useWindowDimensions();
  // Two ids with different uses: the record of the current broadcast is what gets paid for, the
  // room is what gets entered.
  const {id: roomId, activeRecordId: goodsId, title, coverImg, price, user, category} = room;
  // State with an initialiser gives one controller for the life of the page. One made in the
  // render itself would be new each time, and the cleanup could abort another signal than the one
  // handed to buyHere().
  const [left] = useState(() => new AbortController());
  useEffect(() => () => left.abort(), [left]);
  const cover = <Image aria-hidden source={{uri: DomainUtil.getImgUrl(coverImg)}} style={styles.cover} />;
  // The failure is caught here, so buyHere() gets a promise that does not reject when entering
  // fails after the payment.
  const enter = () => LiveRoomPlayVm.enterLiveRoom(roomId).catch(() => Log.warn('进入直播间出现异常'));
  const buy = () =>
    buyHere({
      busType: 'LiveBus',
      payData: {orderName: title, orderPrice: price, goodsId, gotoPageName: 'liveRoomPlay', gotoPageData: {roomId}},
      title: '观看直播',
      cover,
      about: [user.nickName],
      note: NOTE,
      later: '支付结果确认中，到账后会自动进入直播间',
      left: left.signal,
      onBought: enter,
    });
  return (
    <Stage name="直播间">
      <View style={[styles.page, {paddingTop: top + 8, paddingBottom: bottom + 24}]}>
        <View style={styles.head}>
          <StageSign icon={X} label="退出直播间" onPress={() => router.goBack()} />
        </View>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.middle}>
          {/* On a phone held across, the title has to be seen as well. */}
          <View style={[styles.frame, {width: height / 2}]}>{cover}</View>
          <AdaptorText byPeople style={styles.title}>
            {title}
          </AdaptorText>
          <View style={styles.person}>
            <Avatar source={{uri: user.avatar}} name={user.nickName} size={36} />
            <AdaptorText asWritten numberOfLines={1} style={styles.name}>
              {user.nickName}
            </AdaptorText>
            <AdaptorText style={styles.soft}>{category.name}</AdaptorText>
          </View>
        </ScrollView>
        <AdaptorText style={[styles.soft, styles.note]}>{NOTE}</AdaptorText>
        <Button onPress={buy}>{`支付 ${yuanText(price)} 观看`}</Button>
      </View>
    </Stage>
  );
}

/**
 * `middle` grows to the height of the scroll view, which centres short content, and still scrolls
 * when the content is taller.
 */
const styles = StyleSheet.create({
  page: {flex: 1, gap: 12, paddingHorizontal: space.padding},
  head: {flexDirection: 'row', justifyContent: 'flex-end'},
  scroll: {flex: 1},
  middle: {flexGrow: 1, justifyContent: 'center', gap: 16},
  frame: {maxWidth: '100%', borderRadius: space.radius, overflow: 'hidden'},
  cover: {width: '100%', aspectRatio: 16 / 9, backgroundColor: colours.veilLine},
  title: {fontSize: type.sign, lineHeight: 30, fontWeight: '600', color: colours.onVeil},
  person: {flexDirection: 'row', alignItems: 'center', gap: 10},
  name: {flexShrink: 1, fontSize: type.body, fontWeight: '600', color: colours.onVeil},
  soft: {fontSize: type.text, lineHeight: 22, color: colours.onVeilSoft},
  note: {textAlign: 'center'},
});
