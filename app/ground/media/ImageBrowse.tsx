/*
 * Shows a row of pages, each as large as the window, in a modal that its owner opens through a
 * ref. The owner sets visibility and index; scrolling then writes the index back, and the head's
 * count, the right button and the choice of the playing video all follow from it. Closed, or
 * without sources, it draws nothing, so the list is built afresh at each opening. Pictures report
 * their own loading and failure, and videos decide by address and connection whether to start.
 */
import ImageOff from 'lucide-react-native/icons/image-off';
import X from 'lucide-react-native/icons/x';
import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {ActivityIndicator, FlatList, Image, Modal, StyleSheet, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {BROWSE_TYPE, type BrowseItem, type BrowseRef} from '../kit/pictures/ImageBrowse.tsx';
import {Press} from '../kit/Press.tsx';
import {Sign} from '../kit/Sign.tsx';
import {useBackKey} from '../kit/useBackKey.ts';
import {connectionNow} from '../platform/connection';
import {readable} from '../shell/I18n.ts';
import {colours, type} from '../skins/look.ts';
import {VideoPlayer, type VideoRef} from './VideoPlayer.tsx';
import {Zoomable} from './Zoomable.tsx';

type Props = {
  ref?: Ref<BrowseRef>;
  sources: readonly BrowseItem[];
  /** At the right end of the head, such as 删除. */
  rightText?: string;
  /**
   * Gets the place of the page that is seen, counted from 0, and not the item itself.
   */
  rightBtnClick?(index: number): void;
};

/** Pictures and videos over the whole screen, one beside the other. */
export function ImageBrowse({ref, sources, rightText, rightBtnClick}: Props) {
  const [visible, setVisible] = useState(false);
  // Scrolling sets it to the nearest page: at a width of 390, an offset of 500 gives 1 and 600
  // gives 2. A video therefore gets its player once more than half of it is in view.
  const [index, setIndex] = useState(0);
  const list = useRef<FlatList<BrowseItem>>(null);
  const {width, height} = useWindowDimensions();
  const {top} = useSafeAreaInsets();
  // Without a dependency list the handle is renewed at each render. `getImageBrowseVisible` and
  // the scroll offset would otherwise keep an old `visible` and `width`.
  useImperativeHandle(ref, () => ({
    setImageBrowseVisible: setVisible,
    // Works open or closed. A closed viewer has no list to scroll, and starts at this index
    // through `initialScrollIndex`; an open one jumps there, to offset 780 for index 2 at a width
    // of 390.
    changeCurrentBrowseIndex(next: number) {
      setIndex(next);
      list.current?.scrollToOffset({offset: next * width, animated: false});
    },
    getImageBrowseVisible: () => visible,
  }));
  // Running out of sources hides the viewer but leaves `visible` true, so it would return with the
  // next source. An owner who doesn't want that has to set it to false.
  if (!visible || !sources.length) return null;

  // The list can shrink while it is open. With index 2 and two sources left this gives 1, so the
  // count reads 2/2 and the right button names an item that exists.
  const shown = Math.min(index, sources.length - 1);
  const close = () => setVisible(false);
  return (
    <Modal visible animationType="fade" supportedOrientations={['portrait', 'landscape']} onRequestClose={close}>
      <View style={styles.screen}>
        <BackKey onPress={close} />
        <FlatList
          ref={list}
          horizontal
          pagingEnabled
          data={sources}
          keyExtractor={({url}, place) => `${place} ${url}`}
          initialScrollIndex={shown}
          getItemLayout={(_, place) => ({length: width, offset: width * place, index: place})}
          showsHorizontalScrollIndicator={false}
          onScroll={({nativeEvent}) => setIndex(Math.round(nativeEvent.contentOffset.x / width))}
          scrollEventThrottle={32}
          renderItem={({item, index: place}) => (
            <View style={{width, height}}>
              {item.type === BROWSE_TYPE.VIDEO ? (
                // Only the one that is seen has a player: the others would go on.
                place === shown && <Video address={item.url} />
              ) : (
                <Zoomable onPress={close}>
                  <Picture item={item} />
                </Zoomable>
              )}
            </View>
          )}
        />
        <View style={[styles.head, {top}]}>
          <View style={styles.side}>
            <Press aria-label="返回" style={styles.button} onPress={close}>
              <Sign icon={X} size={24} color={colours.onStrong} />
            </Press>
          </View>
          <AdaptorText style={styles.number}>{`${shown + 1}/${sources.length}`}</AdaptorText>
          <View style={[styles.side, styles.end]}>
            {rightText !== undefined && (
              <Press style={styles.button} onPress={() => rightBtnClick?.(shown)}>
                <AdaptorText style={styles.number}>{rightText}</AdaptorText>
              </Press>
            )}
          </View>
        </View>
      </View>
    </Modal>
  );
}

/** Phones give the key to what lies over the app; browsers know no such thing, and would leave the page below. */
function BackKey({onPress}: {onPress(): void}) {
  // True says that the key has been dealt with. As this is mounted while the viewer is open, the
  // key is left alone at other times.
  useBackKey(() => {
    onPress();
    return true;
  });
  return null;
}

/** Plays at once, unless that would use up what the user pays for. */
function Video({address}: {address: string}) {
  const player = useRef<VideoRef>(null);
  // The answer about the connection comes later, when the page may have been swiped away; the ref
  // is then empty and nothing plays.
  useEffect(() => {
    // These schemes name files that are already on the device, so they play on a cellular
    // connection too. An https address waits there for the user to press play.
    const isOnPhone = /^(file|blob|content|ph):/.test(address);
    void connectionNow().then(({isCellular}) => (isOnPhone || !isCellular) && player.current?.play());
  }, [address]);
  return <VideoPlayer ref={player} source={{uri: address}} style={styles.page} />;
}

/** A large picture takes its time, and one that never comes has to say so. */
function Picture({item: {url, props}}: {item: BrowseItem}) {
  // Not set back when the address changes. It needn't be: the list's keys hold place and address,
  // so another picture in the same place starts with a new state.
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  return (
    <>
      <Image
        source={{uri: url}}
        {...props}
        resizeMode="contain"
        style={styles.page}
        onLoad={() => setState('shown')}
        onError={() => setState('failed')}
      />
      {state !== 'shown' && (
        <View style={styles.waiting}>
          {state === 'loading' ? (
            <ActivityIndicator aria-label={readable('加载中', true)} size="large" color={colours.onStrong} />
          ) : (
            <>
              <Sign icon={ImageOff} size={32} color={colours.onStrong} />
              <AdaptorText style={styles.word}>图片没有打开</AdaptorText>
            </>
          )}
        </View>
      )}
    </>
  );
}

/**
 * Both `side` boxes keep their 88, with or without a text at the right, so that the count stays in
 * the middle.
 */
const styles = StyleSheet.create({
  waiting: {position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', gap: 12},
  word: {fontSize: type.text, color: colours.onStrong},
  screen: {flex: 1, backgroundColor: colours.film},
  page: {width: '100%', height: '100%'},
  head: {position: 'absolute', left: 0, right: 0, height: 44, flexDirection: 'row', alignItems: 'center'},
  side: {width: 88},
  end: {alignItems: 'flex-end'},
  button: {paddingHorizontal: 16},
  number: {flexGrow: 1, fontSize: type.body, color: colours.onStrong, textAlign: 'center'},
});
