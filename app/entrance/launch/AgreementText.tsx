import {StyleSheet, View} from 'react-native';
import {RichText} from '../../ground/kit/RichText.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {ask} from '../../ground/network/ask.ts';
import {Config} from './Config.ts';
import {I18n} from '../../ground/shell/I18n.ts';
import {getScreenWidth} from '../../ground/shell/screen.ts';
import {colours, space} from '../../ground/skins/look.ts';

const {userPolicyTopicId, privacyPolicyTopicId} = Config.page.usualPage;
const agreements = {
  1: {title: '用户协议', load: () => loadTopic(userPolicyTopicId)},
  2: {title: '隐私政策', load: () => loadTopic(privacyPolicyTopicId)},
};

export function AgreementText({type, onClose}: {type: 1 | 2; onClose(): void}) {
  const {title, load} = agreements[type];
  const back = () => {
    onClose();
    return true;
  };
  return (
    <Page title={title} ground={colours.card} onBack={back}>
      <Loaded load={load}>
        {html => (
          <View style={styles.text}>
            <RichText html={html} width={getScreenWidth() - 2 * space.padding} gap={10} />
          </View>
        )}
      </Loaded>
    </Page>
  );
}

async function loadTopic(qId: number) {
  const {questionDetail} = await ask('usualQuestionAction', 'getQuestionContentByTopicId', {
    qId,
    language: I18n.getLanguage(),
  });
  return questionDetail.firstPost.text;
}

const styles = StyleSheet.create({text: {paddingTop: space.margin, paddingHorizontal: space.padding}});
