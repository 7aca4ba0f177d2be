import Plus from 'lucide-react-native/icons/plus';
import Play from 'lucide-react-native/icons/play';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useRef} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {BROWSE_TYPE, type BrowseRef} from '../kit/pictures/ImageBrowse.tsx';
import {Press} from '../kit/Press.tsx';
import {Sign} from '../kit/Sign.tsx';
import {colours} from '../skins/look.ts';
import {ImageBrowse} from './ImageBrowse.tsx';
import {addMedia} from './MediaAdd.tsx';
import {type MediaList, MediaStore} from './MediaStore.ts';

const SIDE = 76;

type Props = {
  /** The form's own list. */
  list?: MediaList;
  most?: number;
  kind?: 'photo' | 'video' | 'any';
  /** Names what is added, for screen readers. */
  label?: string;
};

/** The pictures of a form, with the tile that adds one. A press opens one, its mark takes it out. */
export const MediaView = observer(function MediaView({
  list = MediaStore,
  most = 6,
  kind = 'photo',
  label = '添加图片',
}: Props) {
  const viewer = useRef<BrowseRef>(null);
  const open = (index: number) => {
    viewer.current?.setImageBrowseVisible(true);
    viewer.current?.changeCurrentBrowseIndex(index);
  };
  const removeSeen = (index: number) => {
    list.removeItem(index);
    // Left open over an empty form, it would come up again with the next picture.
    if (!list.getLength()) viewer.current?.setImageBrowseVisible(false);
  };
  const {medias} = list;
  return (
    <View style={styles.grid}>
      {medias.map(({path, type}, index) => (
        <View key={path}>
          <Press aria-label={`第 ${index + 1} 个`} style={styles.tile} onPress={() => open(index)}>
            {type === 'video' ? (
              <Sign icon={Play} size={24} color={colours.soft} />
            ) : (
              <Image source={{uri: path}} style={styles.picture} />
            )}
          </Press>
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
        </View>
      ))}
      {medias.length < most && (
        <Press aria-label={label} style={styles.tile} onPress={() => void addMedia(list, most, {kind})}>
          <Sign icon={Plus} size={26} color={colours.outline} />
        </Press>
      )}
      <ImageBrowse
        ref={viewer}
        sources={medias.map(({path: url, type}) => ({
          url,
          type: type === 'video' ? BROWSE_TYPE.VIDEO : BROWSE_TYPE.PICTURE,
        }))}
        rightText="移除"
        rightBtnClick={removeSeen}
      />
    </View>
  );
});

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
  picture: {width: SIDE, height: SIDE},
  corner: {position: 'absolute', top: 4, right: 4},
  remove: {width: 20, height: 20, alignItems: 'center', borderRadius: 10, backgroundColor: colours.toast},
});
