import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {Image, Platform, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {isVideo} from '../shell/checks.ts';
import {getScreenWidth} from '../shell/screen.ts';
import {BROWSE_TYPE, type BrowseItem, type BrowseRef, ImageBrowse} from './pictures/ImageBrowse.tsx';
import {Press} from './Press.tsx';

const MOST = 9;

type Props = {
  ref?: Ref<Pick<BrowseRef, 'getImageBrowseVisible'>>;
  sources: readonly BrowseItem[] | undefined;
  /** Width of a single picture. */
  maxWidth: number;
  totalWidth?: number;
  imageSpacing?: number;
  borderRadius?: number;
  imageBorderStyle?: StyleProp<ViewStyle>;
  /** Every picture as a full-width square, one below the other. */
  isNoScaling?: boolean;
};

/** How many columns the pictures stand in; none for more than the grid takes. */
export function columnsOf(count: number, isNoScaling = false) {
  if (isNoScaling) return 1;
  if (count === 3) return 3;
  if (count <= 4) return 2;
  return count <= MOST ? 3 : undefined;
}

/** One picture in its own shape, or up to nine in a grid. Each opens the viewer, which also holds those that the grid doesn't. */
export function PicturesView({ref, sources = [], maxWidth, isNoScaling, borderRadius = 5, ...props}: Props) {
  const viewer = useRef<BrowseRef>(null);
  useImperativeHandle(ref, () => ({getImageBrowseVisible: () => viewer.current?.getImageBrowseVisible() ?? false}));
  const height = useSingleHeight(sources, maxWidth);

  const totalWidth = props.totalWidth || getScreenWidth();
  const gap = props.imageSpacing || 5;
  const single = sources.length === 1 && !isNoScaling;
  const columns = columnsOf(sources.length, isNoScaling);
  const side = columns && totalWidth / columns - gap;
  const cell = single ? {width: maxWidth, height} : {width: side, height: side, marginRight: gap, marginBottom: gap};
  const open = (index: number) => {
    viewer.current?.setImageBrowseVisible(true);
    viewer.current?.changeCurrentBrowseIndex(index);
  };
  return (
    <>
      {columns !== undefined && (
        <View style={[styles.grid, !single && {width: totalWidth}]}>
          {sources.map((item, index) => (
            <Press
              key={index}
              aria-label={`第${index + 1}张图片`}
              activeOpacity={0.8}
              style={[styles.cell, cell, {borderRadius}, props.imageBorderStyle]}
              onPress={() => open(index)}
            >
              <Image source={{uri: item.url}} resizeMode="cover" style={[styles.picture, {borderRadius}]} />
            </Press>
          ))}
        </View>
      )}
      <ImageBrowse
        ref={viewer}
        sources={sources}
        leftText="返回"
        leftBtnClick={() => viewer.current?.setImageBrowseVisible(false)}
      />
    </>
  );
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

const item = (url: string, type: BrowseItem['type']): BrowseItem => ({
  url,
  type,
  // Picture hosts refuse requests from elsewhere; browsers set this header themselves and refuse it from us.
  props: {source: Platform.OS === 'web' ? {uri: url} : {uri: url, headers: {referer: url}}},
});

PicturesView.BROWSE_TYPE = BROWSE_TYPE;
PicturesView.formatResource = (urls: readonly string[] | undefined, type: BrowseItem['type']) =>
  (urls ?? []).map(url => item(url, type));
PicturesView.formatResourceAutoGetType = (urls: readonly string[] | undefined) =>
  (urls ?? []).map(url => item(url, isVideo(url) ? BROWSE_TYPE.VIDEO : BROWSE_TYPE.PICTURE));

const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap'},
  cell: {minWidth: 0, minHeight: 0, overflow: 'hidden'},
  picture: {width: '100%', height: '100%'},
});
