/*
 * Shows one of the two legal texts as a page: the type picks a title and a loader, and the
 * loader's html is drawn once it has come.
 */
import {StyleSheet, View} from 'react-native';
import {RichText} from '../../ground/kit/RichText.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {loadHelpTopic} from '../../ground/account/helpTopic.ts';
import {Config} from './Config.ts';
import {getScreenWidth} from '../../ground/shell/screen.ts';
import {colours, space} from '../../ground/skins/look.ts';

const {userPolicyTopicId, privacyPolicyTopicId} = Config.page.usualPage;
/**
 * The keys are the numbers that UserPolicyTips hands to showAgreement.
 */
const agreements = {
  1: {title: '用户协议', load: () => loadHelpTopic(userPolicyTopicId)},
  2: {title: '隐私政策', load: () => loadHelpTopic(privacyPolicyTopicId)},
};

export function AgreementText({type, onClose}: {type: 1 | 2; onClose(): void}) {
  const {title, load} = agreements[type];
  // The text lies in an overlay above the consent dialog, so going back has to close that overlay
  // through onClose.
  const back = () => {
    onClose();
    return true;
  };
  return (
    <Page title={title} ground={colours.card} onBack={back}>
      <Loaded load={load}>
        {({html}) => (
          <View style={styles.text}>
            <RichText html={html} width={getScreenWidth() - 2 * space.padding} gap={10} />
          </View>
        )}
      </Loaded>
    </Page>
  );
}

const styles = StyleSheet.create({text: {paddingTop: space.margin, paddingHorizontal: space.padding}});
