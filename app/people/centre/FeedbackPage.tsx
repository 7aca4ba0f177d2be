import {useState} from 'react';
import {Platform, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {DoneCard} from '../../ground/kit/DoneCard.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {ask} from '../../ground/network/ask.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {phone} from '../../ground/platform/device';
import {Config} from '../../ground/shell/Config.ts';
import {getHotVersion, getVersion} from '../../ground/shell/device.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';

const MOST_PICTURES = 2;

/** What somebody thinks of the app, with pictures of what went wrong. */
export function FeedbackPage() {
  const [opinion, setOpinion, sentOpinion] = useDraft('feedback', 'opinion');
  const [contact, setContact, sentContact] = useDraft('feedback', 'contact');
  const [pictures] = useState(() => new MediaList());

  const send = async () => {
    // Before the pictures go: those of a guest would belong to nobody.
    if (!(await loggedIn('登录后提交反馈，我们会在消息里回复您'))) return;
    let fileIds: number[] = [];
    try {
      if (pictures.getLength()) fileIds = await pictures.upload('viewback');
    } catch (failure) {
      return isCancelled(failure) ? undefined : Toast.show('图片没有上传成功，请重试');
    }
    const [{versionName}, bundle] = await Promise.all([getVersion(), getHotVersion()]);
    const about = {
      app: `${Config.appName} ${versionName}(${bundle})`,
      system: [Platform.OS, Platform.Version].join(' ').trim(),
      phone: phone.model,
    };
    await ask('userFeedback', 'saveFeedback', {opinion, contact, imageIds: fileIds.join(), ...about}, {busy: true});
    sentOpinion();
    sentContact();
    router.replace('feedbackSuccessPage');
  };

  return (
    <Page
      title="意见反馈"
      name="提交反馈页"
      footer={
        <Button sends onPress={send}>
          提交
        </Button>
      }
    >
      <Card>
        <Field
          label="您的意见"
          placeholder="哪里不好用，或者希望有什么"
          multiline
          counts
          maxLength={200}
          value={opinion}
          onChangeText={setOpinion}
          lacks={!opinion.trim() && '请写下您的意见'}
        />
        <AdaptorText style={styles.label}>截图（选填）</AdaptorText>
        <MediaView list={pictures} most={MOST_PICTURES} />
      </Card>
      <Card>
        <Field
          label="联系方式（选填）"
          placeholder="手机号，方便我们找您细问"
          keyboardType="phone-pad"
          maxLength={11}
          value={contact}
          onChangeText={setContact}
        />
      </Card>
    </Page>
  );
}

export const FeedbackSuccessPage = () => (
  <Page title="意见反馈" footer={<Button onPress={() => router.goBack()}>完成</Button>}>
    <DoneCard title="已收到，谢谢您">我们会仔细看。需要回复时，会在“消息”里告诉您。</DoneCard>
  </Page>
);

const styles = StyleSheet.create({
  label: {marginTop: 18, marginBottom: 8, fontSize: type.side, color: colours.soft},
});
