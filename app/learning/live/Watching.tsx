import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Flame from 'lucide-react-native/icons/flame';
import Gift from 'lucide-react-native/icons/gift';
import Share2 from 'lucide-react-native/icons/share-2';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {useKeepAwake} from '../../ground/platform/keepAwake.ts';
import {StreamView, unmuteStreams} from '../../ground/platform/webrtc';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {reward} from '../../money/rewards/index.ts';
import {AttentionButton, attentionStatus, NO_ATTENTION} from '../../people/relations/index.ts';
import {Carried} from './Carried.tsx';
import {Chat} from './Chat.tsx';
import {LiveApplication} from './LiveApplication.ts';
import {type ActiveRoom, LiveMessageManager} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';
import {Lost} from './Lost.tsx';
import {SayBar} from './SayBar.tsx';
import {ShownPage} from './ShownPage.tsx';
import {Stage, StagePill, StageSign, StageWords} from './Stage.tsx';
import {LiveOrientation} from './states.ts';
import {useTurned} from './useTurned.ts';
import {useStageSize} from './useStageSize.ts';

/** A running broadcast, with its chat over the picture. */
export const Watching = observer(function Watching({room, onFloat}: {room: ActiveRoom; onFloat(): void}) {
  const {top, bottom} = useSafeAreaInsets();
  useKeepAwake();
  const [isBare, setBare] = useState(false);
  const [isSilent, setSilent] = useState(false);
  const {stream, link, refusal} = LiveApplication;
  const {pages, users, lostUntil} = LiveMessageManager;
  const {user, orientation, isCameraOff, page} = room;
  const wantsAcross = orientation === LiveOrientation.HORIZONTAL;
  // A screen has a shape of its own, and not every camera turns.
  const [shape, setShape] = useState<boolean>();
  const isPictureAcross = shape ?? wantsAcross;
  const {width, height, isAcross, fills} = useStageSize(isPictureAcross);
  const [isSwapped, setSwapped] = useState(false);
  useTurned(wantsAcross);

  const leave = () => {
    void confirm({title: '退出直播', content: '确定要退出直播间吗', action: '退出'}).then(
      isMeant => isMeant && LiveRoomPlayVm.exitLiveRoom(),
    );
    return true;
  };
  const thank = () =>
    void reward(
      {rewardType: 2, rewardReplyId: room.activeRecordId, paiPanId: 0},
      {id: user.userId, nickName: user.nickName},
      () => {},
    );
  const share = () =>
    shareManger.showShareModal({
      title: `【Ruvazu 直播】${room.title}`,
      desc: `${user.nickName}大师正在直播，快来看看吧~`,
      thumbImage: DomainUtil.getImgUrl(room.coverImg),
      webpageUrl: DomainUtil.getUrl(`/liveRoom/show/125/10/${room.id}.html`),
    });
  const more = () =>
    BottomButtons.show({
      title: '更多',
      buttons: [
        {text: '小窗播放', note: '回到应用里，边看边做别的', onPress: onFloat},
        {
          text: '举报',
          danger: true,
          onPress: () =>
            void gotoCheck('accusationPage', undefined, {
              room: {id: room.id, title: room.title, userId: user.userId, nickName: user.nickName},
            }),
        },
      ],
    });

  const shown = page > 0 ? pages[page - 1] : undefined;
  // A picture of the other shape is shown whole, in the upper part where the chat leaves room for it.
  const isOther = isAcross !== isPictureAcross;
  const isLost = lostUntil > 0 || link === 'broken';
  const instead =
    link === 'refused'
      ? (refusal ?? '进入直播间出现异常')
      : isCameraOff
        ? '大师关闭了摄像头，马上回来'
        : shape === undefined && '正在进入直播间…';
  const picture = stream && !isLost && !isCameraOff && (
    <StreamView stream={stream} isWhole={isOther} onShape={setShape} onSilent={() => setSilent(true)} />
  );
  const head = top + 60;
  const upper = {position: 'absolute', top: head, right: 0, left: 0} as const;
  // Beside a wide picture there is room for the chat and the input side by side.
  const isBeside = isAcross && width > 640;
  const [shortSide, longSide] = [96, 132];
  const small = isPictureAcross ? {width: longSide, height: shortSide} : {width: shortSide, height: longSide};
  const paper = shown === undefined ? undefined : {address: shown, page, pages: pages.length};
  return (
    <Stage name="直播间" fills={fills} onBack={leave}>
      <Press
        aria-label={isBare ? '显示聊天' : '只看画面'}
        activeOpacity={1}
        style={StyleSheet.absoluteFill}
        onPress={() => setBare(!isBare)}
      />
      {(!paper || isSwapped) && (
        <View
          pointerEvents="none"
          style={isOther && !isAcross ? [upper, {aspectRatio: 16 / 9}] : StyleSheet.absoluteFill}
        >
          {picture}
        </View>
      )}
      {instead && !isLost && !paper && (
        <StageWords picture={<Avatar source={{uri: user.avatar}} name={user.nickName} size={72} />} title={instead} />
      )}
      {isLost && <Lost until={lostUntil} user={user} />}
      {paper && !isSwapped && !isLost && (
        <ShownPage
          {...paper}
          isLarge={isAcross}
          style={isAcross ? StyleSheet.absoluteFill : [upper, {height: height * 0.42}]}
        />
      )}
      <View
        pointerEvents="box-none"
        style={[styles.over, {paddingTop: top + 8, paddingBottom: bottom + 12}, isAcross && {paddingHorizontal: 48}]}
      >
        <View pointerEvents="box-none" style={styles.head}>
          {!isBare && (
            <View style={styles.host}>
              <Avatar source={{uri: user.avatar}} name={user.nickName} size={36} />
              <AdaptorText asWritten numberOfLines={1} style={styles.name}>
                {user.nickName}
              </AdaptorText>
              {attentionStatus(user.userId) === NO_ATTENTION && (
                <AttentionButton
                  userId={user.userId}
                  isCloseModal
                  renderView={() => (
                    <AdaptorText style={[styles.follow, {backgroundColor: colours.accentStrong}]}>关注</AdaptorText>
                  )}
                />
              )}
            </View>
          )}
          <View pointerEvents="none" style={styles.rest} />
          {!isBare && <StagePill icon={Flame}>{`人气：${NumberUtil.formatNumber(users)}`}</StagePill>}
          <StageSign icon={X} label="退出直播间" onPress={() => LiveRoomPlayVm.exitLiveRoom()} />
        </View>
        <View pointerEvents="none" style={styles.rest} />
        {isSilent && picture && (
          <Press
            style={[styles.sound, {backgroundColor: colours.accentStrong}]}
            onPress={() => {
              unmuteStreams();
              setSilent(false);
            }}
          >
            <AdaptorText style={styles.soundWord}>打开声音</AdaptorText>
          </Press>
        )}
        {!isBare && (
          <View pointerEvents="box-none" style={[styles.foot, isBeside && styles.beside]}>
            <Chat
              height={paper && !isAcross ? height * 0.28 : height / (isBeside ? 2 : 3)}
              // The small picture stands at the right.
              width={paper && !isAcross ? width - small.width - 3 * space.margin : undefined}
            />
            <View style={[styles.bar, isBeside && styles.barBeside]}>
              <StageSign icon={Gift} label="送礼物" isGold onPress={thank} />
              <SayBar />
              <StageSign icon={Share2} label="分享" onPress={share} />
              <StageSign icon={Ellipsis} label="更多" onPress={more} />
            </View>
          </View>
        )}
      </View>
      {paper && !isLost && (
        <Carried
          {...small}
          from={{left: width - small.width, top: isAcross ? head : head + height * 0.42}}
          label="交换课件和画面"
          onPress={() => setSwapped(!isSwapped)}
        >
          {isSwapped ? (
            <Image source={{uri: DomainUtil.getImgUrl(paper.address)}} resizeMode="contain" style={styles.paper} />
          ) : (
            picture
          )}
        </Carried>
      )}
    </Stage>
  );
});

const styles = StyleSheet.create({
  paper: {flex: 1, backgroundColor: colours.card},
  over: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, gap: 10, paddingHorizontal: space.margin},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44},
  host: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    flexShrink: 1,
    height: 44,
    borderRadius: 22,
    paddingLeft: 4,
    paddingRight: 10,
    backgroundColor: colours.veil,
  },
  name: {flexShrink: 1, maxWidth: 110, fontSize: type.text, fontWeight: '600', color: colours.onVeil},
  follow: {
    borderRadius: 16,
    paddingHorizontal: 12,
    fontSize: type.text,
    lineHeight: 32,
    fontWeight: '600',
    color: colours.onStrong,
    overflow: 'hidden',
  },
  rest: {flex: 1},
  sound: {alignSelf: 'center', borderRadius: 22, paddingHorizontal: 20},
  soundWord: {fontSize: type.body, fontWeight: '600', color: colours.onStrong},
  bar: {flexDirection: 'row', alignItems: 'center', gap: 8},
  foot: {gap: 10},
  beside: {flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between'},
  barBeside: {flex: 1, maxWidth: 440},
});
