/*
 * Lists films that were begun and not sent, each with a way to open or delete it. Drafts is the
 * whole view and can put another kind of drafts above the films; FilmDrafts is the card alone,
 * which also takes a selection from outside. Both observe VideoContributeStore, so a deleted draft
 * leaves the card without further calls.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Selectable} from '../../ground/kit/Selectable.tsx';
import {Selection} from '../../ground/kit/Selection.ts';
import {EmptyState} from '../../ground/kit/States.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {router} from '../../ground/shell/router.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FilmCover} from './FilmCover.tsx';
import {contributionPlaces} from './places.ts';
import {VideoContributeStore} from './VideoContributeStore.ts';

/** What its author has begun and not sent. */
export const Drafts = observer(function Drafts() {
  const {drafts} = VideoContributeStore;
  // Another part may fill this place with drafts of its own.
  const {Drafts: Others} = contributionPlaces.use;
  const empty = drafts.length ? undefined : '没有草稿';
  // The empty page is shown just when nothing fills that place. Otherwise the words are handed on,
  // since the others may still have drafts while there are no films.
  if (empty && !Others) return <EmptyState text={empty} />;
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {Others && <Others empty={empty} />}
      <FilmDrafts />
    </ScrollView>
  );
});

/** Films that were laid aside; on a page of drafts several can be chosen. */
export const FilmDrafts = observer(function FilmDrafts({selection}: {selection?: Selection}) {
  const {drafts} = VideoContributeStore;
  // Stands in where no selection is given, as Selectable gets one in either case. It is made once,
  // and above the early return, because hooks must run in the same order at each drawing.
  const [none] = useState(() => new Selection());
  if (!drafts.length) return null;
  // A draft needs at least one video, whose cover and length stand for it. An empty course title
  // falls through to the video's title and then to videoName. Each draft opens on the page that it
  // names itself.
  return (
    <Card style={styles.card}>
      {drafts.map(({key, videos, course, page, updateTime}, index) => (
        <View key={key}>
          {index > 0 && <Hairline />}
          <Selectable selection={selection ?? none} id={key}>
            <SwipeRow
              acts={[
                {text: '删除', danger: true, asks: '确定删除', onPress: () => VideoContributeStore.removeKeys([key])},
              ]}
            >
              <Press activeOpacity={0.7} style={styles.row} onPress={() => router.push(page, {key})}>
                <FilmCover cover={videos[0].cover} duration={videos[0].duration} />
                <View style={styles.texts}>
                  <AdaptorText byPeople numberOfLines={1} style={styles.title}>
                    {course?.title || videos[0].title || videos[0].videoName}
                  </AdaptorText>
                  <AdaptorText style={styles.note}>
                    {`${videos.length > 1 ? `${videos.length} 个视频` : '视频'} · ${timestampFormatForSystem(updateTime)}`}
                  </AdaptorText>
                </View>
              </Press>
            </SwipeRow>
          </Selectable>
        </View>
      ))}
    </Card>
  );
});

/**
 * The card has no padding because the rows bring their own, so presses and swipes reach its edges.
 */
const styles = StyleSheet.create({
  content: {flexGrow: 1, paddingBottom: 24},
  card: {padding: 0},
  row: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  texts: {flex: 1},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  note: {marginTop: 5, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
