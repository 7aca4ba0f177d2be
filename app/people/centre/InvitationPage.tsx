/*
 * Draws an invitation poster with a QR code, shares or saves it, and shows what the invitations
 * have brought. `LoadedPage` fetches the figures and spreads them into `Invitation`, which holds a
 * ref to the view around `Poster`. Sharing the poster and saving it both take a snapshot of that
 * view, so what is sent is what stands on the screen. The link that is shared and the code on the
 * poster both come from `addressToJoin`, so they lead to the same place.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import {useRef} from 'react';
import {type HostInstance, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {QrCode} from '../../ground/kit/QrCode.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {AppSign, shareManger, SnapShot} from '../../ground/media/index.ts';
import {Config} from '../../ground/shell/Config.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LoginContext} from '../../ground/account/index.ts';

type Info = Reply<'invitation', 'getInvitationPageInfo'>;

/** A poster whose code leads friends to where they join, and what that has brought so far. */
export const InvitationPage = () => (
  <LoadedPage title="邀请朋友" load={() => ask('invitation', 'getInvitationPageInfo')}>
    {info => <Invitation {...info} />}
  </LoadedPage>
);

function Invitation({rewardMoney, rewardYpAmount, inviteStatistics: {invited, joined, coins}}: Info) {
  // Points at the native view the snapshots are taken of. That view has `collapsable={false}`
  // because React Native may otherwise flatten it away on Android, leaving nothing to capture.
  const poster = useRef<HostInstance>(null);
  const sharePoster = async () => {
    // Null as long as the poster isn't mounted. That and a snapshot without a result both end in
    // the message below.
    const picture = poster.current && (await SnapShot.snapshot(poster.current, {isNotSave: true}));
    if (picture) shareManger.shareImage(picture);
    else Toast.show('图片没有做好，请再试一次');
  };
  // Offers the link with its title and description, and adds the poster as one more choice, whose
  // picture is made only when it is pressed.
  const share = () =>
    shareManger.promote(
      {title: `一起看卦，各得 ${rewardYpAmount} 易币`, desc: '自己起卦，也请懂的人看一看', webpageUrl: addressToJoin()},
      [{text: '邀请海报', image: ImageIcon, color: colours.soft, onPress: () => void sharePoster()}],
    );
  // Unlike `sharePoster`, this leaves out `isNotSave` and speaks up only when no picture was kept.
  const save = async () => {
    const kept = poster.current && (await SnapShot.snapshot(poster.current, {attentionType: 'ANIMATE'}));
    if (!kept) Toast.show('图片没有存下来');
  };
  return (
    <Page
      title="邀请朋友"
      footer={
        <Buttons>
          <Button kind="soft" onPress={save}>
            存到手机
          </Button>
          <Button onPress={share}>发给朋友</Button>
        </Buttons>
      }
    >
      <View ref={poster} collapsable={false} style={[styles.poster, {backgroundColor: colours.accentStrong}]}>
        <Poster rewardMoney={rewardMoney} />
      </View>
      <Card>
        <Tiles columns={3}>
          <Figure value={invited} label="已领取" />
          <Figure value={joined} label="已加入" />
          <Figure value={coins} unit=" 易币" label="已得到" />
        </Tiles>
        <AdaptorText style={styles.rules}>
          朋友打开链接或扫码，留下手机号，再用它注册，你们各得 {rewardYpAmount} 易币，马上到账。
        </AdaptorText>
      </Card>
    </Page>
  );
}

/** The page where friends leave their number, so that both get what they were promised. */
function addressToJoin() {
  // Read at each call, so the link carries the user logged in at that moment. With gid 7, app name
  // demo and user 42 the path is `/invitation/receiveRewardPage/7.html?appName=demo&uid=42`, where
  // `uid` names the one who invites.
  const {gid} = Config.network;
  const {userId} = LoginContext.getLoginUser();
  return DomainUtil.getUrl(`/invitation/receiveRewardPage/${gid}.html?appName=${Config.appName}&uid=${userId}`);
}

/**
 * Everything drawn here ends up in the picture, as it is the whole content of the view that is
 * captured.
 */
function Poster({rewardMoney}: {rewardMoney: number}) {
  const {nickName} = LoginContext.getLoginUser();
  return (
    <>
      <AdaptorText style={styles.title}>一起看卦，各得</AdaptorText>
      <AdaptorText style={styles.amount}>
        {rewardMoney}
        <AdaptorText style={styles.unit}> 易币</AdaptorText>
      </AdaptorText>
      <View style={styles.code}>
        <QrCode text={addressToJoin()} size={196} />
        <AdaptorText style={styles.hint}>用相机扫一扫，或长按识别</AdaptorText>
      </View>
      <View style={styles.from}>
        <AppSign size={24} />
        <AdaptorText asWritten numberOfLines={1} style={styles.name}>
          {nickName} · Ruvazu
        </AdaptorText>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  poster: {
    alignItems: 'center',
    margin: space.margin,
    marginBottom: 0,
    paddingVertical: 28,
    paddingHorizontal: space.padding,
    borderRadius: space.radius,
  },
  title: {fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.onStrong},
  amount: {fontSize: type.greeting, fontWeight: '700', color: colours.onStrong},
  unit: {fontSize: type.title, fontWeight: '600', color: colours.onStrong},
  code: {
    alignItems: 'center',
    gap: 14,
    marginVertical: 18,
    padding: 20,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  hint: {fontSize: type.side, color: colours.soft},
  from: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flexShrink: 1, fontSize: type.text, color: colours.onStrong},
  rules: {marginTop: 16, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
