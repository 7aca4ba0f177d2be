/*
 * Offers three buttons that push the page for separate films, the page for a course and the list
 * of the user's own contributions, each without page data, so no draft or refused film is handed
 * over.
 */
import {StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {router} from '../../ground/shell/router.ts';

/** For developers: each way to contribute. */
export const ContributionTest = () => (
  <Page title="投稿测试">
    <View style={styles.buttons}>
      <Button onPress={() => router.push('contributionPageV2')}>单视频投稿</Button>
      <Button onPress={() => router.push('contribution')}>多视频投稿</Button>
      <Button onPress={() => router.push('MyContribution')}>我的投稿</Button>
    </View>
  </Page>
);

const styles = StyleSheet.create({buttons: {gap: 24, padding: 48}});
