/*
 * Offers pictures from a film, or one from the album, as its cover. pickCover shows the sheet,
 * which asks frames for pictures as soon as it is mounted and puts a spinner in the grid until
 * they come. Either way of choosing first closes the sheet and then ends in onPick.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import {useEffect, useState} from 'react';
import {ActivityIndicator, Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {pickFrom} from '../../ground/media/index.ts';
import type {PickedMedia} from '../../ground/platform/picker';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

/** The shape in which covers are shown. */
export const COVER = {width: 1280, height: 720};

/**
 * A different frames function makes the effect run again, so it should stay the same one while the
 * sheet is open.
 */
type Props = {
  /** Pictures of the film itself. */
  frames(): Promise<PickedMedia[]>;
  onPick(picture: PickedMedia): void;
};

/** A picture of the film, or one from the album. */
function CoverSheet({frames, onPick}: Props) {
  const overlay = useOverlay();
  // Undefined while the pictures are being fetched; an empty array once there are none.
  const [found, setFound] = useState<PickedMedia[]>();
  // A failure counts as no pictures: the spinner goes and the album remains. The void keeps the
  // promise from being returned, as React would take it for a cleanup function.
  useEffect(() => void frames().then(setFound, () => setFound([])), [frames]);
  const fromAlbum = async () => {
    // Without a picture in the answer nothing is picked, and the cover stays as it was.
    const [picture] = await pickFrom('album', {crop: COVER});
    if (picture) onPick(picture);
  };
  return (
    <Sheet title="封面" choices>
      <View style={styles.grid}>
        {found?.map((picture, index) => (
          <Press
            key={picture.path}
            aria-label={`视频画面 ${index + 1}`}
            style={styles.tile}
            onPress={() => overlay.close(() => onPick(picture))}
          >
            <Image source={{uri: picture.path}} style={styles.picture} />
          </Press>
        ))}
        {!found && (
          <View style={[styles.tile, styles.other]}>
            <ActivityIndicator aria-label={readable('正在取出画面', true)} color={colours.accentStrong} />
          </View>
        )}
        <Press style={[styles.tile, styles.other]} onPress={() => overlay.close(fromAlbum)}>
          <Sign icon={ImageIcon} size={22} color={colours.soft} />
          <AdaptorText style={styles.words}>从相册选</AdaptorText>
        </Press>
      </View>
    </Sheet>
  );
}

export const pickCover = (props: Props) => showSheet(<CoverSheet {...props} />);

/**
 * Three tiles fit in a row: of 328 points each starts at 98.4, and with two gaps of 8 they take
 * 311.2, so a fourth wraps. They grow into the rest, but maxWidth keeps a lone tile in the last
 * row from filling it.
 */
const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 16, paddingBottom: 12},
  tile: {
    flexGrow: 1,
    flexBasis: '30%',
    maxWidth: '33%',
    aspectRatio: 16 / 9,
    borderRadius: 8,
    backgroundColor: colours.ground,
    overflow: 'hidden',
  },
  picture: {width: '100%', height: '100%'},
  other: {alignItems: 'center', justifyContent: 'center', gap: 2},
  words: {fontSize: type.side, color: colours.soft},
});
