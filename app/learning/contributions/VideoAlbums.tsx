/*
 * Lists the user's albums page by page, and lets one be deleted by a swipe. The rows come from a
 * `PagedList` that belongs to the component and is refreshed after a deletion and when
 * 'contributionsChanged' is heard. The audit status decides whether a row opens the album or
 * offers the way back to the form.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Refusal} from '../../ground/kit/Refusal.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FilmCover} from './FilmCover.tsx';
import {type Album, AuditStatus} from './AlbumForm.ts';

/**
 * Passes no album, unlike the way from a refused row, which hands over the one to be changed.
 */
const make = () => router.push('videoAlbumsAdd');

/** All albums of the user's, whatever their state. */
export const VideoAlbums = observer(function VideoAlbums() {
  // The initialiser runs once. A list made in the body would be a new one at each render, and the
  // pages already loaded would be lost.
  const [list] = useState(
    () =>
      new PagedList<Album>(
        async ({page, limit}) => (await ask('videoAlbum', 'listSet', {pageNum: page, limit})).albums,
        {
          id: ({id}) => id,
        },
      ),
  );
  useEffect(() => {
    // As long as `list.page` is 0 or missing there is nothing to refresh, and the event is passed
    // over.
    const changed = emitter.addListener('contributionsChanged', () => void (list.page && list.refresh()));
    // Otherwise the listener would outlive the component and go on refreshing its list.
    return () => changed.remove();
  }, [list]);
  const remove = async ({id, title}: Album) => {
    const content = '里面的视频会留在“视频”里。已经付款的人仍然可以观看。';
    if (!(await confirm({title: `删除视频集《${title}》？`, content, action: '删除', danger: true}))) return;
    // The refresh has to wait for the answer, or it could still bring the deleted album. A failed
    // request skips the refresh, and the row that called swallows the error.
    await ask('videoAlbum', 'deleteSet', {albumId: id}, {busy: true});
    await list.refresh();
  };
  return (
    <PagedRows
      fresh
      card
      list={list}
      row={album => (
        <SwipeRow acts={[{text: '删除', danger: true, onPress: () => void remove(album).catch(() => {})}]}>
          <VideoAlbumsItem set={album} />
        </SwipeRow>
      )}
      waiting={<WaitingRows picture="wide" />}
      empty={<EmptyState text="把几个视频编成一套课，一起卖" action="新建视频集" onPress={make} />}
    />
  );
});

/** The same on a page of its own, for links that lead to albums. */
export const VideoAlbumsPage = () => (
  <Page title="视频集" scrolls={false} right={<TitleButton onPress={make}>新建</TitleButton>}>
    <VideoAlbums />
  </Page>
);

const stateOf = ({auditStatus, isTakenDown, totalTopics, effectivePlays}: Album) => {
  // The first match counts: an approved album that was taken down reads as taken down.
  if (isTakenDown) return '被管理员下架';
  if (auditStatus === AuditStatus.REJECT) return '未通过';
  // Any status other than refused or approved reads as waiting.
  if (auditStatus !== AuditStatus.RESOLVE) return '等待审核';
  // With 0 films a hint on what to do replaces the figures.
  return totalTopics ? `${totalTopics} 个视频 · ${effectivePlays} 次播放` : '还没有视频，放进视频后就会出现在课程里';
};

function VideoAlbumsItem({set}: {set: Album}) {
  const {auditStatus, title, cover, rejectReason} = set;
  // Only an approved album can be pressed; a refused one gets its reason and the way to the form
  // beneath the row.
  const isOpen = auditStatus === AuditStatus.RESOLVE;
  const isRefused = auditStatus === AuditStatus.REJECT;
  return (
    <>
      <Press
        disabled={!isOpen}
        activeOpacity={0.7}
        style={styles.row}
        onPress={() => router.push('myVideoAlbumsDetail', {videoSet: {id: set.id}})}
      >
        <FilmCover cover={cover} />
        <View style={styles.texts}>
          <AdaptorText byPeople numberOfLines={1} style={styles.title}>
            {title}
          </AdaptorText>
          <AdaptorText style={[styles.note, isRefused && styles.refused]}>{stateOf(set)}</AdaptorText>
        </View>
      </Press>
      {isRefused && <Refusal reason={rejectReason} onMend={() => router.push('videoAlbumsAdd', {videoAlbum: set})} />}
    </>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  texts: {flex: 1},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  note: {marginTop: 3, fontSize: type.side, lineHeight: 19, color: colours.soft},
  refused: {fontWeight: '600', color: colours.red},
});
