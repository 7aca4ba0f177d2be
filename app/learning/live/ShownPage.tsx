/*
 * Shows one page of the courseware, with its place among the pages and a button that opens it in a
 * full viewer. The image and the viewer share one address, so what is enlarged is the page on
 * show. The caller decides which page that is; nothing is kept here but the handle to the viewer.
 */
import Maximize from 'lucide-react-native/icons/maximize';
import {useRef} from 'react';
import {Image, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BROWSE_TYPE, type BrowseRef, ImageBrowse} from '../../ground/kit/pictures/ImageBrowse.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

type Props = {
  address: string;
  /**
   * Counted from one, as it is printed: page 2 of 5 reads 2/5.
   */
  page: number;
  pages: number;
  /** The page fills the screen, and other controls stand at its lower edge. */
  isLarge: boolean;
  style: StyleProp<ViewStyle>;
};

/** The page of the courseware that the anchor shows now. */
export function ShownPage({address, page, pages, isLarge, style}: Props) {
  // Holds null until ImageBrowse has mounted, hence the optional call on press. The viewer is
  // mounted even when isLarge hides the button.
  const viewer = useRef<BrowseRef>(null);
  const url = DomainUtil.getImgUrl(address);
  return (
    <View style={style}>
      <Image
        aria-label={readable(`课件第 ${page} 页`, true)}
        source={{uri: url}}
        resizeMode="contain"
        style={styles.page}
      />
      {!isLarge && (
        <View style={styles.foot}>
          <AdaptorText style={styles.place}>{`课件 ${page}/${pages}`}</AdaptorText>
          <Press
            aria-label="放大课件"
            style={styles.enlarge}
            onPress={() => viewer.current?.setImageBrowseVisible(true)}
          >
            <Sign icon={Maximize} size={18} color={colours.onVeil} weight={2} />
          </Press>
        </View>
      )}
      <ImageBrowse ref={viewer} sources={[{url, type: BROWSE_TYPE.PICTURE}]} />
    </View>
  );
}

/**
 * The image takes the height that the foot leaves. Without the foot it fills the whole of `style`.
 */
const styles = StyleSheet.create({
  page: {flex: 1, width: '100%', backgroundColor: colours.card},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingLeft: 12},
  place: {fontSize: type.side, color: colours.onVeilSoft, fontVariant: ['tabular-nums']},
  enlarge: {alignItems: 'center'},
});
