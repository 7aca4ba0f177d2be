/*
 * Fetches one of two legal texts by its topic id and shows it as rich text on a page of its own.
 * The body follows two states: a loaded text wins, then a failure with its retry, and otherwise
 * the loading sign.
 */
import {useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {RichText} from '../kit/html/RichText.tsx';
import {Page} from '../kit/Page.tsx';
import {FailedState, LoadingState} from '../kit/States.tsx';
import {HttpConnection} from '../network/HttpConnection.ts';
import {Config} from '../shell/Config.ts';
import {colours, space} from '../skins/look.ts';

const {userPolicyTopicId, privacyPolicyTopicId} = Config.page.usualPage;
const agreements = {
  1: {qId: userPolicyTopicId, title: '用户协议'},
  2: {qId: privacyPolicyTopicId, title: '隐私政策'},
};

export function AgreementText({type, onClose}: {type: 1 | 2; onClose(): void}) {
  const {qId, title} = agreements[type];
  const [html, setHtml] = useState('');
  const [failed, setFailed] = useState(false);
  // Serves both the first request and the retry. Clearing `failed` first brings the loading sign
  // back. A reply without the expected fields throws inside then(), so it ends as a failure too.
  const load = useCallback(() => {
    setFailed(false);
    const request = HttpConnection.create().setShowState(false).setRequireLogin(false);
    request
      .post('usualQuestionAction', 'getQuestionContentByTopicId', {qId})
      .then(reply => setHtml(reply.questionDetail.firstPost.text))
      .catch(() => setFailed(true));
  }, [qId]);
  // load returns nothing, so React gets no cleanup from it.
  useEffect(load, [load]);

  const back = () => {
    onClose();
    return true;
  };
  return (
    <Page title={title} ground={colours.card} onBack={back}>
      {html ? (
        <View style={styles.text}>
          <RichText html={html} width={getScreenWidth() - 2 * space.padding} />
        </View>
      ) : failed ? (
        <FailedState text="内容没有打开，请检查网络" onPress={load} />
      ) : (
        <LoadingState />
      )}
    </Page>
  );
}

const styles = StyleSheet.create({text: {paddingHorizontal: space.padding}});
