/*
 * Presents the first recommended app, or an empty state if the list has none. AppCard creates one
 * RecommendApkAction and keeps it up to date by looking at the phone and following download
 * events. The action's state alone decides what is drawn: Way appears while a download runs or is
 * paused, and Act offers the button that fits.
 */
import {observer} from 'mobx-react-lite';
import {useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {RecommendedApp} from '../../../service/entrance/apps/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Progress} from '../../ground/kit/Progress.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {getAppList} from './getAppList.ts';
import {RecommendApkAction} from './RecommendApkAction.ts';

const put = (name: string) => t(`public.recommend.${name}`);

/** One other app of ours; more would be advertising. */
export const RecommendApkPage = () => (
  <LoadedPage title={put('title')} load={getAppList}>
    {([app]) => (
      <Page title={put('title')}>{app ? <AppCard app={app} /> : <EmptyState text="现在没有推荐的应用" />}</Page>
    )}
  </LoadedPage>
);

const AppCard = observer(function AppCard({app}: {app: RecommendedApp}) {
  // One action for the life of the card: it holds the progress and the starting point for the
  // speed, which a new one on each render would lose.
  const [action] = useState(() => new RecommendApkAction(app));
  // Needs a stable identity, as the effect below runs again whenever it changes. A failed look is
  // swallowed and leaves the last known state.
  const look = useCallback(() => void action.look().catch(() => {}), [action]);
  // Looks again on return, because the app may have been installed or removed in the meantime.
  useReturn(look);
  useEffect(look, [look]);
  // `follow` returns the function that stops listening, which serves as the cleanup. Leaving the
  // page ends only the listening; the download goes on, and a later visit picks it up here.
  useEffect(() => action.follow(), [action]);
  return (
    <Card>
      <View style={styles.line}>
        <Avatar source={app.appLogo ? {uri: getAvatar(app.appLogo)} : undefined} name={app.appName} size={56} />
        <View style={styles.words}>
          <AdaptorText style={styles.name}>
            {app.appName}
            {app.versionName !== '' && <AdaptorText style={styles.side}> {app.versionName}</AdaptorText>}
          </AdaptorText>
          {action.state === 'loading' || action.state === 'paused' ? (
            <Way action={action} />
          ) : (
            app.downloadNum !== '' && <AdaptorText style={styles.side}>{app.downloadNum} 次下载</AdaptorText>
          )}
        </View>
        <Act action={action} />
      </View>
      <AdaptorText style={styles.about}>{app.imgIntro}</AdaptorText>
    </Card>
  );
});

const Way = observer(function Way({action}: {action: RecommendApkAction}) {
  // In megabytes, cut to two decimals and not rounded: 1572864 bytes show as 1.5.
  const [received, total] = action.sizes;
  return (
    <>
      <View style={styles.ends}>
        <AdaptorText style={styles.side}>
          {received}/{total} MB
        </AdaptorText>
        <AdaptorText style={styles.side}>
          {action.state === 'paused' ? put('stopText') : `${action.speed} KB/S`}
        </AdaptorText>
      </View>
      <Progress part={action.part} label={action.app.appName} />
    </>
  );
});

const Act = observer(function Act({action}: {action: RecommendApkAction}) {
  // Needs an entry for every state of the action, or the lookup below has nothing to unpack.
  // `downloadApp` stands under two states because it branches itself: it opens an installed app
  // and otherwise downloads. As `offered` leads to the store, this button starts a download only
  // from `paused`.
  const acts = {
    installed: [put('openBtn'), () => action.downloadApp()],
    downloaded: [put('installBtn'), () => action.install()],
    paused: [put('continueBtn'), () => action.downloadApp()],
    loading: [put('stopBtn'), () => action.stopDownload()],
    offered: [put('downBtn'), () => action.openStore()],
  } as const;
  const [word, act] = acts[action.state];
  return (
    <Button small kind={action.state === 'loading' ? 'soft' : 'main'} onPress={act}>
      {word}
    </Button>
  );
});

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 12},
  words: {flex: 1, gap: 4},
  name: {fontSize: type.body, lineHeight: 22, fontWeight: '600', color: colours.ink},
  side: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
  ends: {flexDirection: 'row', justifyContent: 'space-between'},
  about: {marginTop: 12, fontSize: type.text, lineHeight: 22, color: colours.soft},
});
