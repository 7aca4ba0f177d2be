import X from 'lucide-react-native/icons/x';
import {type Ref, useImperativeHandle, useRef, useState} from 'react';
import {FlatList, Image, Modal, StyleSheet, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {BROWSE_TYPE, type BrowseItem, type BrowseRef} from '../kit/pictures/ImageBrowse.tsx';
import {Press} from '../kit/Press.tsx';
import {Sign} from '../kit/Sign.tsx';
import {colours, type} from '../skins/look.ts';
import {VideoPlayer} from './VideoPlayer.tsx';
import {Zoomable} from './Zoomable.tsx';

type Props = {
  ref?: Ref<BrowseRef>;
  sources: readonly BrowseItem[];
  /** At the right end of the head, such as 删除. */
  rightText?: string;
  rightBtnClick?(index: number): void;
};

/** Pictures and videos over the whole screen, one beside the other. */
export function ImageBrowse({ref, sources, rightText, rightBtnClick}: Props) {
  const [visible, setVisible] = useState(false);
  const [index, setIndex] = useState(0);
  const list = useRef<FlatList<BrowseItem>>(null);
  const {width, height} = useWindowDimensions();
  const {top} = useSafeAreaInsets();
  useImperativeHandle(ref, () => ({
    setImageBrowseVisible: setVisible,
    changeCurrentBrowseIndex(next: number) {
      setIndex(next);
      list.current?.scrollToOffset({offset: next * width, animated: false});
    },
    getImageBrowseVisible: () => visible,
  }));
  if (!visible || !sources.length) return null;

  const shown = Math.min(index, sources.length - 1);
  const close = () => setVisible(false);
  return (
    <Modal visible animationType="fade" supportedOrientations={['portrait', 'landscape']} onRequestClose={close}>
      <View style={styles.screen}>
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
                place === shown && <VideoPlayer source={{uri: item.url}} autoplay style={styles.page} />
              ) : (
                <Zoomable onPress={close}>
                  <Image source={{uri: item.url}} {...item.props} resizeMode="contain" style={styles.page} />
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

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: colours.film},
  page: {width: '100%', height: '100%'},
  head: {position: 'absolute', left: 0, right: 0, height: 44, flexDirection: 'row', alignItems: 'center'},
  side: {width: 88},
  end: {alignItems: 'flex-end'},
  button: {paddingHorizontal: 16},
  number: {flexGrow: 1, fontSize: type.body, color: colours.onStrong, textAlign: 'center'},
});
