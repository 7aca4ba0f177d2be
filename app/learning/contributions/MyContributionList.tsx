/*
 * Shows a user's own films from one shared OwnFilms object, which is changed in place while the
 * observers here redraw. The first load fills it; after that the list reloads on the
 * contributionsChanged event, and at intervals while an open film has a negative status. Films
 * going up stand in UploadCard, those not yet out in one card, and published ones in folding
 * groups that fetch their rows once opened. While the user is selecting, the upload card and the
 * banner give way.
 */
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {CampaignBanner} from '../../community/campaigns/index.ts';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {MoreRows} from '../../ground/kit/MoreRows.tsx';
import {Selectable} from '../../ground/kit/Selectable.tsx';
import type {Selection} from '../../ground/kit/Selection.ts';
import {EmptyState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {GroupCard} from './GroupCard.tsx';
import {ContributionRow} from './ContributionRow.tsx';
import type {OwnFilms, Row} from './OwnFilms.ts';
import {UploadCard} from './UploadCard.tsx';
import {VideoContributeStore} from './VideoContributeStore.ts';

type Props = {films: OwnFilms; selection: Selection};

/** How often the list looks whether the service has read what has arrived. */
const LOOK = 2000;

/** The user's films: on their way, to be mended, waiting, and published. Those on their way show without a network, too. */
export function MyContributionList({films, selection}: Props) {
  // The store must be read first, since its contributions decide whether there is anything to show
  // before the service answers. The same object goes to show and comes back from load, so the
  // later answer fills the list that is already on screen.
  const load = async (show: (value: typeof films) => void) => {
    await VideoContributeStore.initData();
    if (VideoContributeStore.contributions.length) show(films);
    return films.load();
  };
  return (
    <Loaded fresh load={load} waiting={<WaitingRows picture="wide" />}>
      {() => <List films={films} selection={selection} />}
    </Loaded>
  );
}

const List = observer(function List({films, selection}: Props) {
  // A negative status such as MERGING (-2) with nothing lacking keeps the timer going; AUDIT (2)
  // and REJECT (3) don't. As a dependency of the effect, it clears the interval once the last such
  // film has moved on.
  const isChecked = films.open.some(({auditStatus, lacks}) => auditStatus < 0 && !lacks);
  useEffect(() => {
    const changed = emitter.addListener('contributionsChanged', () => void films.load().catch(() => {}));
    const timer = isChecked && setInterval(() => void films.load().catch(() => {}), LOOK);
    return () => {
      changed.remove();
      if (timer) clearInterval(timer);
    };
  }, [films, isChecked]);
  // Films that go up can be selected as well, so open takes the place of waiting, which leaves
  // them out.
  const open = selection.active ? films.open : films.waiting;
  const isEmpty = !open.length && !films.groups.length && !VideoContributeStore.contributions.length;
  if (isEmpty && films.searchTitle) return <EmptyState text="没有找到这样的视频" />;
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {!selection.active && !films.searchTitle && <UploadCard />}
      {!selection.active && !films.searchTitle && films.activityImage !== '' && (
        <CampaignBanner activityType="VIDEO" image={films.activityImage} />
      )}
      {isEmpty && (
        <EmptyState text="把您会的讲给大家听" action="投稿视频" onPress={() => router.push('contributionPageV2')} />
      )}
      {open.length > 0 && (
        <Card style={styles.card}>
          <FilmRows rows={open} selection={selection} />
        </Card>
      )}
      {films.groups.map(({groupId, name, totalTopics}) => (
        <GroupCard
          key={groupId}
          name={name}
          count={`已发布 ${totalTopics} 个`}
          isOpen={films.showGroupId === groupId}
          onPress={() => films.updateShowGroupId(groupId)}
        >
          <Published films={films} groupId={groupId} selection={selection} />
        </GroupCard>
      ))}
    </ScrollView>
  );
});

const FilmRows = observer(({rows, selection}: {rows: readonly Row[]; selection: Selection}) =>
  rows.map((row, index) => (
    <View key={row.id}>
      {index > 0 && <Hairline />}
      <Selectable selection={selection} id={row.id}>
        <ContributionRow row={row} />
      </Selectable>
    </View>
  )),
);

const Published = observer(function Published({films, groupId, selection}: Props & {groupId: number}) {
  const list = films.listOf(groupId);
  const {state, rows} = list;
  // Asks for the first page when a group is opened. A search clears the lists, so listOf gives a
  // new one and this runs again. Without void, React would take the result for a cleanup.
  useEffect(() => void (!list.page && list.more()), [list]);
  if (!rows.length && state === 'loading') return <WaitingRows picture="wide" />;
  return (
    <>
      <FilmRows rows={rows} selection={selection} />
      <MoreRows list={list} />
    </>
  );
});

const styles = StyleSheet.create({
  content: {flexGrow: 1, paddingBottom: 24},
  card: {padding: 0},
});
