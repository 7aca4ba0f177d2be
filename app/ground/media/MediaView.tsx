/*
 * Draws a `MediaList` as a grid of tiles and turns presses into changes of that list. The list is
 * the shared state: adding, removing and uploading alter it, and the observer redraws from
 * `medias` and `sent`. While `sent` is a number, the controls for adding and removing give way to
 * a progress row that can stop the upload. The full-screen viewer gets the same items in the same
 * order, so an index means the same picture in both.
 */
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {BROWSE_TYPE, type BrowseRef} from '../kit/pictures/ImageBrowse.tsx';
import {Press} from '../kit/Press.tsx';
import {Sign} from '../kit/Sign.tsx';
import {useConnected} from '../kit/useConnected.ts';
import {readable} from '../shell/I18n.ts';
import {colours, type as text} from '../skins/look.ts';
import {ImageBrowse} from './ImageBrowse.tsx';
import {addMedia} from './MediaAdd.tsx';
import {type MediaList, MediaStore} from './MediaStore.ts';
import {VideoStill} from './VideoStill.tsx';

const SIDE = 76;

type Props = {
  /** The form's own list. */
  list?: MediaList;
  /**
   * The limit for the whole list, not for one choice. The adding tile goes when it is reached, and
   * `addMedia` lets the user pick what is left: with 4 of 6 there, 2 more.
   */
  most?: number;
  kind?: 'photo' | 'video' | 'any';
  /** The album gets no copy of what the camera takes. */
  isPrivate?: boolean;
  /** Names what is added, for screen readers. */
  label?: string;
};

/** The pictures of a form, with the tile that adds one. A press opens one, its mark takes it out. Tells how their upload goes. */
export const MediaView = observer(function MediaView({
  list = MediaStore,
  most = 6,
  kind = 'photo',
  isPrivate,
  label = '添加图片',
}: Props) {
  const viewer = useRef<BrowseRef>(null);
  // Both calls fall into one press, so React draws the viewer once, with the index already set.
  const open = (index: number) => {
    viewer.current?.setImageBrowseVisible(true);
    viewer.current?.changeCurrentBrowseIndex(index);
  };
  // The viewer stays open while pictures are left. Taking out the last of three brings it to the
  // second, because it limits its index to the sources it has.
  const removeSeen = (index: number) => {
    list.removeItem(index);
    // Left open over an empty form, it would come up again with the next picture.
    if (!list.getLength()) viewer.current?.setImageBrowseVisible(false);
  };
  // Nobody waits for what a form sends that has been left.
  useEffect(() => () => list.stop(), [list]);
  // Read during render, so that mobx draws the grid again when pictures or progress change.
  const {medias, sent} = list;
  // An upload starts at 0, which is falsy, so the comparison has to be with undefined; otherwise
  // the controls would stay until the first progress came in.
  const isSending = sent !== undefined;
  return (
    <View style={styles.grid}>
      {medias.map(({path, type}, index) => (
        <View key={path}>
          <Press aria-label={`第 ${index + 1} 个`} style={styles.tile} onPress={() => open(index)}>
            {type === 'video' ? <VideoStill address={path} /> : <Image source={{uri: path}} style={styles.picture} />}
          </Press>
          {!isSending && (
            <View style={styles.corner}>
              <Press
                aria-label={`移除第 ${index + 1} 个`}
                reach={10}
                style={styles.remove}
                onPress={() => list.removeItem(index)}
              >
                <Sign icon={X} size={14} color={colours.onStrong} weight={2.6} />
              </Press>
            </View>
          )}
        </View>
      ))}
      {medias.length < most && !isSending && (
        <Press aria-label={label} style={styles.tile} onPress={() => void addMedia(list, most, {kind, isPrivate})}>
          <Sign icon={Plus} size={26} color={colours.outline} />
        </Press>
      )}
      {isSending && <Sent part={sent} onStop={() => list.stop()} />}
      <ImageBrowse
        ref={viewer}
        sources={medias.map(({path: url, type}) => ({
          url,
          type: type === 'video' ? BROWSE_TYPE.VIDEO : BROWSE_TYPE.PICTURE,
        }))}
        rightText={isSending ? undefined : '移除'}
        rightBtnClick={removeSeen}
      />
    </View>
  );
});

/**
 * A part of 0.457 shows as 45%. A part of 1 stays at 99% until the service has answered; then
 * `sent` becomes undefined and the whole row goes.
 */
function Sent({part, onStop}: {part: number; onStop(): void}) {
  const isConnected = useConnected(true);
  // What has left the phone hasn't arrived yet.
  const percent = Math.min(99, Math.floor(part * 100));
  // Losing the network changes the words alone: the bar keeps its percentage and the upload isn't
  // stopped from here.
  return (
    <View style={styles.sent}>
      <View role="progressbar" aria-label={readable('上传', true)} aria-valuenow={percent} style={styles.track}>
        <View style={[styles.bar, {width: `${percent}%`, backgroundColor: colours.accentStrong}]} />
      </View>
      <AdaptorText style={styles.percent}>
        {isConnected ? `正在上传 ${percent}%` : '没有网络，连上后接着传'}
      </AdaptorText>
      <Press reach={12} onPress={onStop}>
        <AdaptorText style={[styles.stop, {color: colours.accentStrong}]}>停止</AdaptorText>
      </Press>
    </View>
  );
}

/**
 * `sent` takes the full width and so wraps onto a row of its own below the tiles. The figures in
 * `percent` are equally wide, which keeps the row from trembling as they count up.
 */
const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  tile: {
    width: SIDE,
    height: SIDE,
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: colours.ground,
    overflow: 'hidden',
  },
  sent: {width: '100%', flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 32},
  track: {flex: 1, minWidth: 40, height: 4, borderRadius: 2, backgroundColor: colours.hairline, overflow: 'hidden'},
  bar: {height: '100%'},
  percent: {flexShrink: 1, fontSize: text.side, color: colours.soft, fontVariant: ['tabular-nums']},
  stop: {fontSize: text.side, fontWeight: '600'},
  picture: {width: SIDE, height: SIDE},
  corner: {position: 'absolute', top: 4, right: 4},
  remove: {width: 20, height: 20, alignItems: 'center', borderRadius: 10, backgroundColor: colours.toast},
});
