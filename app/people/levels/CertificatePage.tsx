/*
 * Shows a master's certificate and lets its owner share it as a picture. Whether it is one's own
 * is told by the page data alone: without a userId it is, with one it belongs to somebody else.
 * The loaded certificate passes through Shown, which adds the share button and the frame for the
 * snapshot, down to Paper, which only draws.
 */
import {useRef} from 'react';
import {type HostInstance, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {QrCode} from '../../ground/kit/QrCode.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {shareManger, SnapShot} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LevelSeal} from './LevelSeal.tsx';
import {levelRemindStore} from './LevelRemindStore.ts';

type Certificate = Reply<'userLevel', 'getUserCertificateData'>;

/** Says of a master what the service can confirm. Anybody may look at the present one of somebody else. */
export function CertificatePage() {
  // Leaving out userId asks for the user's own certificate, and that absence also decides about
  // the reminder and the share button below. A caller who passes the user's own id therefore gets
  // the view meant for others.
  const {level, userId} = usePageData<'certificatePage'>();
  return (
    <LoadedPage
      load={async () => {
        const certificate = await ask('userLevel', 'getUserCertificateData', {level, userId});
        // Runs after the reply, so a certificate that failed to load doesn't use up the reminder
        // of a new level. Looking at somebody else's leaves the reminder alone.
        if (!userId) levelRemindStore.seen();
        return certificate;
      }}
      failure="证书没有打开"
      title="大师证书"
    >
      {certificate => <Shown {...certificate} isOwn={!userId} />}
    </LoadedPage>
  );
}

/**
 * isOwn is taken out here, so that the rest is exactly the certificate and can be spread into
 * Paper.
 */
function Shown({isOwn, ...certificate}: Certificate & {isOwn: boolean}) {
  // Points at the native view around the paper. That view is marked collapsable={false}, because
  // React Native may otherwise flatten a view that serves layout only, and then there would be
  // nothing to take a picture of.
  const view = useRef<HostInstance>(null);
  const share = async () => {
    // With no view mounted the expression gives null and nothing is captured. A missing picture,
    // from either cause, ends in the message and not in an empty share.
    const picture = view.current && (await SnapShot.snapshot(view.current, {isNotSave: true}));
    if (picture) shareManger.shareImage(picture);
    else Toast.show('图片没有做好，请再试一次');
  };
  return (
    <Page title="大师证书" footer={isOwn && <Button onPress={share}>分享证书</Button>}>
      <View ref={view as never} collapsable={false} style={styles.sheet}>
        <Paper {...certificate} />
      </View>
    </Page>
  );
}

/**
 * Draws from its props alone, with no state or requests, so the picture that is shared shows the
 * same as the screen. The address in the reply goes through DomainUtil.getUrl before it becomes
 * the QR code.
 */
const Paper = ({user, masterLevel: {level, levelName, certificateNumber, updateTime, QRCodeAddress}}: Certificate) => (
  <View style={styles.paper}>
    <LevelSeal level={level} size={56} />
    <AdaptorText role="heading" style={styles.title}>
      {levelName}证书
    </AdaptorText>
    <View style={styles.person}>
      <Avatar source={{uri: getAvatar(user.avatar)}} name={user.name} size={72} />
      <AdaptorText asWritten numberOfLines={2} style={styles.name}>
        {user.name}
      </AdaptorText>
    </View>
    <AdaptorText style={styles.text}>经考核合格，具备为他人解读六爻占问的资格，特发此证。</AdaptorText>
    <View style={styles.proof}>
      <View style={styles.words}>
        <AdaptorText style={styles.number}>NO.{certificateNumber}</AdaptorText>
        <AdaptorText style={styles.side}>{timestampFormatDateStr(updateTime)}</AdaptorText>
        <AdaptorText style={styles.side}>Ruvazu 颁发，扫码验证</AdaptorText>
      </View>
      <QrCode text={DomainUtil.getUrl(QRCodeAddress)} size={88} />
    </View>
  </View>
);

/**
 * The padding and background of sheet lie inside the captured view, so the shared picture has a
 * margin in the page's colour around the paper. Moving them to an outer view would cut the picture
 * off at the gold border.
 */
const styles = StyleSheet.create({
  sheet: {padding: space.margin, backgroundColor: colours.ground},
  paper: {
    alignItems: 'center',
    padding: 24,
    paddingTop: 32,
    borderRadius: space.radius,
    borderWidth: 1.5,
    borderColor: colours.gold,
    backgroundColor: colours.card,
  },
  title: {
    marginTop: 20,
    fontSize: type.greeting,
    lineHeight: 36,
    fontWeight: '600',
    textAlign: 'center',
    color: colours.ink,
  },
  person: {alignItems: 'center', gap: 10, marginTop: 28},
  name: {fontSize: type.title, lineHeight: 26, fontWeight: '600', textAlign: 'center', color: colours.ink},
  text: {marginTop: 16, fontSize: type.text, lineHeight: 26, textAlign: 'center', color: colours.soft},
  proof: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginTop: 28,
    paddingTop: 20,
    borderTopWidth: 1,
    borderColor: colours.hairline,
  },
  words: {flex: 1, gap: 4},
  number: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.gold, fontVariant: ['tabular-nums']},
  side: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
