/*
 * Lets the user choose published films and puts them into an album with one request. The page
 * loads the groups, `Groups` owns a single `Selection` for all of them, and each group's `Films`
 * loads its own rows in portions and marks them in that shared selection. The order of the
 * selection's ids gives both the numbers on the covers and the order that is sent, so the two
 * agree.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {MoreRows} from '../../ground/kit/MoreRows.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Selectable} from '../../ground/kit/Selectable.tsx';
import {Selection} from '../../ground/kit/Selection.ts';
import {EmptyState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FilmCover} from './FilmCover.tsx';

type Group = Reply<'videoAlbum', 'listVideoGroups'>['groups'][number];
type Video = Reply<'videoAlbum', 'listGroupVideos'>['videos'][number];

/** Published films of the user's that an album doesn't hold yet, to be put into it in the order in which they are chosen. */
export function AddVideosPage() {
  const {videoAlbumsId = 0, albumSize = 0} = usePageData<'myVAAddVideo'>();
  // Both values go through `Number`, so page data that holds them as text works too. Without page
  // data they are 0.
  const albumId = Number(videoAlbumsId);
  return (
    <LoadedPage load={async () => (await ask('videoAlbum', 'listVideoGroups', {albumId})).groups} title="选择视频">
      {groups => <Groups groups={groups} albumId={albumId} albumSize={Number(albumSize)} />}
    </LoadedPage>
  );
}

type GroupsProps = {groups: readonly Group[]; albumId: number; albumSize: number};

const Groups = observer(function Groups({groups, albumId, albumSize}: GroupsProps) {
  // Started inside the initializer, so rows can be chosen from the first drawing on. The same
  // object lives through all redraws; a new one would lose the choice.
  const [selection] = useState(() => {
    const started = new Selection();
    started.start();
    return started;
  });
  const {size} = selection.ids;
  const submit = async () => {
    // The ids go out joined by commas in the order of choosing, such as `7,3,9`. If the request
    // rejects, `goBack` isn't reached, and the page stays with its choice.
    await ask('videoAlbum', 'addVideoToAlbum', {albumId, videos: [...selection.ids].join()}, {busy: true});
    router.goBack();
  };
  // Has to stay below `useState`, since React needs the same hooks in each drawing. The button
  // uses `replace`, so that going back from the contribution page doesn't lead to this empty one
  // again.
  if (!groups.length)
    return (
      <Page title="选择视频">
        <EmptyState
          text="已发布的视频都在里面了"
          action="投稿新视频"
          onPress={() => router.replace('contributionPageV2', {videoAlbumsId: albumId})}
        />
      </Page>
    );
  return (
    <Page
      title="选择视频"
      footer={
        <Button missing={!size && '请选择'} onPress={submit}>
          {size ? `放进 ${size} 个视频` : '放进视频集'}
        </Button>
      }
    >
      {groups.map(group => (
        <Card key={group.groupId} style={styles.card}>
          <View style={styles.head}>
            <SectionHead title={group.name} note={`${group.totalTopics} 个`} />
          </View>
          <Films group={group} albumId={albumId} albumSize={albumSize} selection={selection} />
        </Card>
      ))}
    </Page>
  );
});

type FilmsProps = {group: Group; albumId: number; albumSize: number; selection: Selection};

const Films = observer(function Films({group: {groupId}, albumId, albumSize, selection}: FilmsProps) {
  // Made once per mounted group. The loader holds on to the `groupId` and `albumId` of the first
  // drawing, so a `Films` can't be reused for another group; the `key` on the card in `Groups`
  // sees to that.
  const [list] = useState(
    () =>
      new PagedList<Video>(
        async ({start, limit}) => (await ask('videoAlbum', 'listGroupVideos', {groupId, albumId, start, limit})).videos,
        {id: ({id}) => id},
      ),
  );
  const {rows, state} = list;
  // Asks for the first portion. `void` keeps the promise from being returned to React, which would
  // take it for a cleanup function.
  useEffect(() => void list.more(), [list]);
  // Numbers go on from what the album holds already. With `albumSize` 4 and the ids 7 and 3 chosen
  // in this order, film 3 has index 1 and shows 4 + 1 + 1 = 6. When 7 is given up, 3 moves to 5.
  const places = [...selection.ids];
  // A first portion that failed goes past this line, so that `MoreRows` is drawn with the failed
  // list instead of rows that wait for ever.
  if (!rows.length && state !== 'failed') return <WaitingRows picture="wide" />;
  return (
    <>
      {rows.map(({id, title, cover, duration}, index) => (
        <View key={id}>
          {index > 0 && <Hairline />}
          <Selectable selection={selection} id={id}>
            <View style={styles.row}>
              <FilmCover
                cover={cover}
                duration={duration}
                place={selection.ids.has(id) ? albumSize + places.indexOf(id) + 1 : undefined}
              />
              <AdaptorText byPeople numberOfLines={2} style={styles.title}>
                {title}
              </AdaptorText>
            </View>
          </Selectable>
        </View>
      ))}
      <MoreRows list={list} />
    </>
  );
});

const styles = StyleSheet.create({
  card: {padding: 0},
  head: {paddingHorizontal: 16, paddingTop: 12, paddingBottom: 4},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  title: {flex: 1, fontSize: type.body, lineHeight: 23, color: colours.ink},
});
