/*
 * Shows one album and lets its videos be reordered, taken out and added to. A single `AlbumVideos`
 * is loaded and then lives as long as the page: moves, removals and reloads change it in place,
 * and the observers redraw from it. A `Selection` shared by the header button, the rows and the
 * footer decides whether videos can be dragged and which footer is drawn. Other pages do the
 * editing and adding, so the album is loaded again when the user returns or contributions change.
 */
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Selectable, SelectButton, SelectionBar} from '../../ground/kit/Selectable.tsx';
import {Selection} from '../../ground/kit/Selection.ts';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {DragRows} from './DragRows.tsx';
import {FilmCover} from './FilmCover.tsx';
import {FilmRow} from './FilmRow.tsx';
import {type AlbumVideo, AlbumVideos} from './AlbumVideos.ts';
import {priceWords} from './AlbumFormPage.tsx';
import {type Album, AuditStatus, PayType} from './AlbumForm.ts';

/**
 * Sums up what the videos cost, singly and in this album. The order of the cases matters: videos
 * that cost nothing together are called free whatever the album's `payType`, and the last line
 * relies on the album being neither free nor at price 10.
 */
function priceNote(videos: readonly AlbumVideo[], payType: number, price: number) {
  if (!videos.length) return '还没有视频';
  const all = videos.reduce((sum, video) => sum + video.price, 0);
  if (!all) return `${videos.length} 个视频 · 免费`;
  if (payType !== PayType.Free && price === 10) return `${videos.length} 个视频共 ${yuanText(all)}`;
  if (payType === PayType.Free) return `${videos.length} 个视频在这里免费看，单买共 ${yuanText(all)}`;
  // The price counts tenths, so the product is rounded first and divided by 10 afterwards, which
  // leaves one decimal. A sum of 19.9 at price 8 gives 159.2, rounded 159, and so 15.9.
  return `${videos.length} 个视频共 ${yuanText(all)} · ${priceWords(payType, price)}卖 ${yuanText(Math.round(all * price) / 10)}`;
}

/** One album: what is in it, in which order. */
export function AlbumPage() {
  const {videoSet} = usePageData<'myVideoAlbumsDetail'>();
  // `load` answers the `AlbumVideos` itself, so `Content` gets the object that it can later load
  // again.
  return (
    <LoadedPage load={() => new AlbumVideos(Number(videoSet?.id)).load()} title="视频集">
      {album => <Content album={album} />}
    </LoadedPage>
  );
}

const Content = observer(function Content({album}: {album: AlbumVideos}) {
  const {videos, id} = album;
  // Can't be undefined here: the album arrives as the answer of `load`, which sets `about` before
  // it resolves. Later loads replace it and never empty it.
  const about = album.about!;
  const isOpen = about.auditStatus === AuditStatus.RESOLVE;
  const [selection] = useState(() => new Selection());
  // Needed besides the listener below: `AddVideosPage` goes back without emitting
  // `contributionsChanged`, so its films would be missing until the page is opened anew.
  useReturn(() => freshen(album));
  // `AlbumForm` emits this after an accepted submission. Without `remove`, the listener would go
  // on loading an album whose page is gone.
  useEffect(() => {
    const changed = emitter.addListener('contributionsChanged', () => freshen(album));
    return () => changed.remove();
  }, [album]);
  return (
    <Page
      title="视频集"
      right={videos.length > 0 && <SelectButton selection={selection} />}
      footer={
        selection.active ? (
          <Chosen album={album} selection={selection} />
        ) : (
          isOpen && <Button onPress={() => addTo(album)}>添加视频</Button>
        )
      }
    >
      <About about={about} videos={videos} />
      <Rows>
        <Row
          title="修改标题、封面和价格"
          value={isOpen ? undefined : '等待审核'}
          onPress={() => router.push('videoAlbumsAdd', {videoAlbum: about})}
        />
        <Row title="播放与收益" onPress={() => router.push('courseEffect', {topicId: id})} />
      </Rows>
      {videos.length > 0 ? (
        <Videos album={album} selection={selection} />
      ) : (
        <AdaptorText style={styles.empty}>放进视频后，这个视频集就会出现在课程里</AdaptorText>
      )}
    </Page>
  );
});

/**
 * A failure is passed over, since there is something to show already: `load` assigns only after
 * all its requests have succeeded, so the former album and videos stay whole.
 */
const freshen = (album: AlbumVideos) => void album.load().catch(() => {});

const addTo = ({id, videos}: AlbumVideos) =>
  BottomButtons.show({
    title: '添加视频',
    buttons: [
      {
        text: '从已发布的视频里选',
        // The current number of videos goes along, so that the chosen films are numbered from the
        // next place on: with 4 videos here, the first choice there shows 5.
        onPress: () => router.push('myVAAddVideo', {videoAlbumsId: id, albumSize: videos.length}),
      },
      {
        text: '投稿新视频',
        note: '通过审核后自动放进来',
        // The album's id goes along to the contribution page, so that the new film is known to be
        // meant for this album.
        onPress: () => router.push('contributionPageV2', {videoAlbumsId: id}),
      },
    ],
  });

const About = ({about, videos}: {about: Album; videos: readonly AlbumVideo[]}) => (
  <Card>
    <View style={styles.album}>
      <FilmCover cover={about.cover} />
      <View style={styles.texts}>
        <AdaptorText byPeople numberOfLines={2} style={styles.name}>
          {about.title}
        </AdaptorText>
        <AdaptorText style={styles.note}>{priceNote(videos, about.payType, about.price)}</AdaptorText>
      </View>
    </View>
    <AdaptorText byPeople numberOfLines={3} style={styles.desc}>
      {about.desc}
    </AdaptorText>
  </Card>
);

type Choosing = {album: AlbumVideos; selection: Selection};

/** They are brought into another order by dragging, and taken out by a swipe. */
const Videos = observer(function Videos({album, selection}: Choosing) {
  const {videos} = album;
  // While videos are being chosen, or when there is just one, `false` takes the place of the
  // handle, and React draws nothing for it.
  const isMoved = !selection.active && videos.length > 1;
  // Nobody awaits this promise, so the `catch` keeps a failure from becoming an unhandled
  // rejection. The row stays until the service has agreed, since `remove` changes `videos` only by
  // loading them again.
  const takeOut = (id: number) => void album.remove([id]).catch(() => {});
  return (
    <Card style={styles.list}>
      <DragRows
        ids={videos.map(({id}) => id)}
        onMove={(from, to) => void album.move(from, to)}
        row={(index, handle) => (
          <Selectable selection={selection} id={videos[index].id}>
            <SwipeRow acts={[{text: '移出', danger: true, onPress: () => takeOut(videos[index].id)}]}>
              <Video video={videos[index]} place={index + 1} handle={isMoved && handle} />
            </SwipeRow>
          </Selectable>
        )}
      />
    </Card>
  );
});

const Chosen = observer(function Chosen({album, selection}: Choosing) {
  // The selection ends only after the removal has succeeded. If `remove` rejects, the videos stay
  // chosen and the user can try again. `remove` first waits for orders that are still being saved.
  const takeOut = async () => {
    await album.remove([...selection.ids]);
    selection.end();
  };
  return <SelectionBar selection={selection} all={album.videos.map(({id}) => id)} removal="移出" onRemove={takeOut} />;
});

type VideoProps = {video: AlbumVideo; place: number; handle: ReactNode};

/**
 * Shows the film's own price, not what it comes to under the album's discount; 0 reads `免费`.
 * `place` counts from 1, while the rows are counted from 0.
 */
const Video = ({video: {id, title, cover, duration, effectivePlays, price}, place, handle}: VideoProps) => (
  <FilmRow
    cover={cover}
    duration={duration}
    place={place}
    title={title}
    handle={handle}
    onPress={() => router.push('courseDetails', {topicId: id, cover})}
  >
    <AdaptorText style={styles.note}>{`${effectivePlays} 次播放 · ${price ? yuanText(price) : '免费'}`}</AdaptorText>
  </FilmRow>
);

const styles = StyleSheet.create({
  album: {flexDirection: 'row', alignItems: 'center', gap: 12},
  texts: {flex: 1},
  name: {fontSize: type.body, lineHeight: 23, fontWeight: '600', color: colours.ink},
  desc: {marginTop: 8, fontSize: type.text, lineHeight: 22, color: colours.soft},
  note: {marginTop: 2, fontSize: type.side, lineHeight: 19, color: colours.soft},
  list: {padding: 0},
  empty: {margin: 28, fontSize: type.text, lineHeight: 22, textAlign: 'center', color: colours.soft},
});
