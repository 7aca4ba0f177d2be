/*
 * Opens one document by its id and shows its pages as pictures in a column. Loaded fetches the
 * page list, the paths become full addresses, and Pages draws them along with a single shared
 * viewer. Each picture starts in an assumed upright shape and corrects it once its real size is
 * known.
 */
import {useRef, useState} from 'react';
import {Image, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {BROWSE_TYPE, type BrowseRef, ImageBrowse} from '../../ground/kit/pictures/ImageBrowse.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {router} from '../../ground/shell/router.ts';

/** The shape of most documents; the others take their own when they have come. */
const UPRIGHT = 1 / Math.SQRT2;

/** A document of a course, page below page; a press shows one large. */
export function CoursewarePage() {
  // The defaults cover a visit without page data. The id goes through `Number` before it is sent,
  // so "12" and 12 ask for the same document.
  const {id = 0, name = '课件'} = usePageData<'coursewarePage'>();
  return (
    <Page title={name} name="课件页">
      <Loaded
        load={() => ask('course', 'openCourseware', {id: Number(id)})}
        failure="课件没有打开，请检查网络"
        onLeave={() => router.goBack()}
      >
        {({pages}) => <Pages addresses={pages.map(page => DomainUtil.getImgUrl(page))} />}
      </Loaded>
    </Page>
  );
}

/**
 * The column and the viewer are built from the same `addresses` in the same order, which is what
 * lets an index from one select the picture in the other. Addresses also serve as keys, so they
 * have to differ within a document.
 */
function Pages({addresses}: {addresses: readonly string[]}) {
  const viewer = useRef<BrowseRef>(null);
  // `index` counts from 0, while the `place` read out to the user counts from 1. Before the viewer
  // is mounted the ref is null and a press does nothing.
  const open = (index: number) => {
    viewer.current?.setImageBrowseVisible(true);
    viewer.current?.changeCurrentBrowseIndex(index);
  };
  return (
    <>
      {addresses.map((address, index) => (
        <PaperPage key={address} address={address} place={index + 1} onPress={() => open(index)} />
      ))}
      <AdaptorText style={styles.end}>{`共 ${addresses.length} 页`}</AdaptorText>
      <ImageBrowse ref={viewer} sources={addresses.map(url => ({url, type: BROWSE_TYPE.PICTURE}))} />
    </>
  );
}

function PaperPage({address, place, onPress}: {address: string; place: number; onPress(): void}) {
  // Width divided by height, about 0.707 at first. The picture has no height of its own in the
  // style, so this ratio is what gives it one.
  const [shape, setShape] = useState(UPRIGHT);
  // Runs after the picture has loaded. One of 1600 by 900 changes the ratio to about 1.78; if the
  // size can't be read, the upright shape stays.
  const measure = () =>
    Image.getSize(
      address,
      (width, height) => setShape(width / height),
      () => {},
    );
  return (
    <Press aria-label={`第 ${place} 页`} activeOpacity={0.9} style={styles.page} onPress={onPress}>
      <Image source={{uri: address}} style={{width: '100%', aspectRatio: shape}} onLoad={measure} />
    </Press>
  );
}

const styles = StyleSheet.create({
  page: {margin: space.margin, marginBottom: 0, borderRadius: 4, backgroundColor: colours.card, overflow: 'hidden'},
  end: {marginTop: 16, fontSize: type.side, color: colours.faint, textAlign: 'center'},
});
