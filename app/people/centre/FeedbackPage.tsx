/*
 * Takes an opinion, a way to reach its writer and, from logged users, pictures, then shows a page
 * of thanks. Guests write through the same page with other words, a required contact and no
 * pictures. The texts are held by `useDraft` and the pictures by a `MediaList`, and `sendFeedback`
 * gets all three. Its reply decides whether the page of thanks also offers help, which travels
 * there as page data together with `isGuest`.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {helpFor} from '../../../almanac/liuyao/asked/helpFor.ts';
import {noteAnswered} from '../../entrance/updates/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {DoneCard} from '../../ground/kit/DoneCard.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {HelpCalls} from '../../ground/kit/HelpCalls.tsx';
import {HelpWords} from '../../ground/kit/HelpWords.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {useOwnPage} from '../../ground/kit/useOwnPage.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {numbersHere} from '../../ground/platform/numbersHere.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {sendFeedback} from './sendFeedback.ts';

const MOST_PICTURES = 2;
const GUESTS = '写信给客服';
/** Where the words don't tell whether somebody is in danger or only cross. */
const anyHelp = () => ({...helpFor('despair', '', numbersHere()), says: '要是您现在不好受，别一个人扛。'});

/** What somebody thinks of the app, with pictures of what went wrong. */
export function FeedbackPage() {
  const [opinion, setOpinion, sentOpinion] = useDraft('feedback', 'opinion');
  const [contact, setContact, sentContact] = useDraft('feedback', 'contact');
  // The initialiser makes one list for the life of the page, so a redraw doesn't lose the chosen
  // pictures.
  const [pictures] = useState(() => new MediaList());
  const {isGuest = false} = usePageData<'feedbackPage'>();
  const page = useOwnPage();

  const send = async () => {
    // Before the pictures go: those of a guest would belong to nobody.
    if (!isGuest && !(await loggedIn('登录后提交反馈，我们会在消息里回复您'))) return;
    const reply = await sendFeedback(opinion, contact, pictures);
    // Without a reply nothing below runs: the drafts are not marked as sent, and the writer stays
    // on the form and can try again.
    if (!reply) return;
    const {need, isInDanger} = reply;
    sentOpinion();
    sentContact();
    noteAnswered();
    // Without a `need` this is falsy and the next page only says thanks. With one, clear danger
    // picks the help by that need and the opinion itself; otherwise the milder words of `anyHelp`
    // are used.
    const help = need && (isInDanger ? helpFor(need, opinion, numbersHere()) : anyHelp());
    // Takes the place of the form, so that going back from the thanks doesn't lead to an opinion
    // already sent.
    page.replace('feedbackSuccessPage', {isGuest, help});
  };

  return (
    <Page
      title={isGuest ? GUESTS : '意见反馈'}
      name="提交反馈页"
      footer={
        <Button sends onPress={send}>
          提交
        </Button>
      }
    >
      <Card>
        <Field
          label={isGuest ? '遇到了什么问题' : '您的意见'}
          placeholder={isGuest ? '写下账号和登录时看到的提示' : '哪里不好用，或者希望有什么'}
          multiline
          counts
          maxLength={200}
          value={opinion}
          onChangeText={setOpinion}
          lacks={!opinion.trim() && '请写下您的意见'}
        />
        {!isGuest && (
          <>
            <AdaptorText style={styles.label}>截图（选填）</AdaptorText>
            <MediaView list={pictures} most={MOST_PICTURES} />
          </>
        )}
      </Card>
      <Card>
        {isGuest ? (
          <Field
            label="联系方式"
            placeholder="手机号或邮箱，我们回复到这里"
            autoCapitalize="none"
            maxLength={100}
            value={contact}
            onChangeText={setContact}
            lacks={!contact.trim() && '请写下能联系到您的手机号或邮箱'}
          />
        ) : (
          <Field
            label="联系方式（选填）"
            placeholder="手机号，方便我们找您细问"
            keyboardType="phone-pad"
            maxLength={11}
            value={contact}
            onChangeText={setContact}
          />
        )}
      </Card>
    </Page>
  );
}

/**
 * Help stands above the thanks, where it is seen first. Both values come from `send`, and a
 * missing `isGuest` counts as a logged user.
 */
export function FeedbackSuccessPage() {
  const {isGuest = false, help} = usePageData<'feedbackSuccessPage'>();
  return (
    <Page title={isGuest ? GUESTS : '意见反馈'} footer={<Button onPress={() => router.goBack()}>完成</Button>}>
      {help && (
        <Card style={{backgroundColor: colours.accentSoft}}>
          <HelpWords help={help} />
          <View style={styles.calls}>
            <HelpCalls help={help} />
          </View>
        </Card>
      )}
      <DoneCard title="已收到，谢谢您">
        {isGuest ? '我们会回复到您留下的联系方式。' : '我们会仔细看。需要回复时，会在“消息”里告诉您。'}
      </DoneCard>
    </Page>
  );
}

const styles = StyleSheet.create({
  calls: {marginTop: 12},
  label: {marginTop: 18, marginBottom: 8, fontSize: type.side, color: colours.soft},
});
