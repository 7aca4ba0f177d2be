import ImageOff from 'lucide-react-native/icons/image-off';
import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {Image, Platform, StyleSheet, View} from 'react-native';
import {isVideo} from '../shell/checks.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {BROWSE_TYPE, type BrowseItem, type BrowseRef, ImageBrowse, VideoStill} from './pictures/ImageBrowse.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

const MOST = 9;
const GAP = 5;
/** A single video is as wide as what it stands in. */
const FILM = 9 / 16;

export type PicturesRef = Pick<BrowseRef, 'getImageBrowseVisible'> & {open(index: number): void};

type Props = {
  ref?: Ref<PicturesRef>;
  sources: readonly BrowseItem[] | undefined;
  /** How many of the pictures stand elsewhere on the page, which opens them by `open`. */
  elsewhere?: number;
  /** Width of a single picture. */
  maxWidth?: number;
};

/** One picture in its own shape, or up to nine in a grid. Each opens the viewer, which also holds those that the grid doesn't. */
export function PicturesView({ref, sources: all = [], elsewhere = 0, maxWidth = 220}: Props) {
  const viewer = useRef<BrowseRef>(null);
  const open = (index: number) => {
    viewer.current?.setImageBrowseVisible(true);
    viewer.current?.changeCurrentBrowseIndex(index);
  };
  useImperativeHandle(ref, () => ({
    getImageBrowseVisible: () => viewer.current?.getImageBrowseVisible() ?? false,
    open,
  }));
  const sources = all.slice(elsewhere);
  const [width, setWidth] = useState(0);
  const single = width ? Math.min(maxWidth, width) : maxWidth;
  const height = useSingleHeight(sources, single);
  if (!all.length) return null;

  const count = sources.length;
  const columns = count === 3 || count > 4 ? 3 : 2;
  // Rounded down: a fraction too much would push the last of a row into the next.
  const side = Math.floor((width - GAP * (columns - 1)) / columns);
  const isFilm = count === 1 && sources[0].type === BROWSE_TYPE.VIDEO;
  const size = isFilm
    ? {width, height: width * FILM}
    : count === 1
      ? {width: single, height}
      : {width: side, height: side};
  const shown = sources.slice(0, MOST);
  return (
    <View style={styles.grid} onLayout={event => setWidth(event.nativeEvent.layout.width)}>
      {width > 0 &&
        shown.map((item, index) => (
          <Press
            key={index}
            aria-label={`第 ${index + 1} ${item.type === BROWSE_TYPE.VIDEO ? '个视频' : '张图片'}`}
            activeOpacity={0.8}
            style={[styles.cell, size]}
            onPress={() => open(elsewhere + index)}
          >
            <Thumb item={item} />
            {index === MOST - 1 && count > shown.length && (
              <View style={styles.cover}>
                <AdaptorText style={styles.more}>+{count - shown.length}</AdaptorText>
              </View>
            )}
          </Press>
        ))}
      <ImageBrowse
        ref={viewer}
        sources={all}
        leftText="返回"
        leftBtnClick={() => viewer.current?.setImageBrowseVisible(false)}
      />
    </View>
  );
}

/** A picture that has not come, or never does, leaves a ground that can still be pressed. */
function Thumb({item}: {item: BrowseItem}) {
  const [failed, setFailed] = useState<string>();
  const {url, type: kind} = item;
  if (kind === BROWSE_TYPE.VIDEO) return <VideoStill address={url} />;
  if (failed === url) return <Sign icon={ImageOff} size={24} color={colours.outline} />;
  return <Image source={{uri: url}} resizeMode="cover" style={styles.picture} onError={() => setFailed(url)} />;
}

/** A single picture is a square until its own measures are known. */
function useSingleHeight(sources: readonly BrowseItem[], width: number) {
  const [height, setHeight] = useState(width);
  const [first] = useState(sources.length === 1 ? sources[0].url : undefined);
  useEffect(() => {
    if (!first) return;
    let gone = false;
    Image.getSize(
      first,
      // Some files name no measures; a picture without a height breaks the page on phones.
      (w, h) => void (!gone && w > 0 && h > 0 && setHeight((width * h) / w)),
      () => {},
    );
    return () => void (gone = true);
  }, [first, width]);
  return height;
}

const item = (url: string, kind: BrowseItem['type']): BrowseItem => ({
  url,
  type: kind,
  // Picture hosts refuse requests from elsewhere; browsers set this header themselves and refuse it from us.
  props: {source: Platform.OS === 'web' ? {uri: url} : {uri: url, headers: {referer: url}}},
});

PicturesView.BROWSE_TYPE = BROWSE_TYPE;
PicturesView.formatResource = (urls: readonly string[] | undefined, kind: BrowseItem['type']) =>
  (urls ?? []).map(url => item(url, kind));
PicturesView.formatResourceAutoGetType = (urls: readonly string[] | undefined) =>
  (urls ?? []).map(url => item(url, isVideo(url) ? BROWSE_TYPE.VIDEO : BROWSE_TYPE.PICTURE));

const styles = StyleSheet.create({
  grid: {width: '100%', flexDirection: 'row', flexWrap: 'wrap', gap: GAP},
  cell: {
    minWidth: 0,
    minHeight: 0,
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: colours.ground,
    overflow: 'hidden',
  },
  picture: {width: '100%', height: '100%'},
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.dim,
  },
  more: {fontSize: type.title, fontWeight: '600', color: colours.onStrong},
});
