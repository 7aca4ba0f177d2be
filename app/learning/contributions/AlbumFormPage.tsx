/*
 * Draws the form for a new or an existing album over an `AlbumForm`, which holds the values, keeps
 * the draft and does the sending. Each control writes into the same `CheckedForm`, and the page,
 * being an observer, redraws from it. After an accepted submission it shows a toast and leaves
 * through `useOwnPage`, so that an answer that comes late doesn't close a page opened in the
 * meantime.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {useShown} from '../../ground/editor/useShown.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CheckedField} from '../../ground/kit/CheckedField.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Fault} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useOwnPage} from '../../ground/kit/useOwnPage.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {courseCategoryManager, needCategories} from '../courses/index.ts';
import {Disclaimer} from './Disclaimer.tsx';
import {PayType, AlbumForm} from './AlbumForm.ts';

const PRICES = {qId: 6004618, title: '价格说明'};

/** In tenths of what the videos cost together. */
export const priceWords = (payType: number, price: number) => {
  // Comes first because a free album carries price 10 as well, and would read as undiscounted
  // otherwise. For the rest, 8 gives `8 折`, which is 80 percent of the sum, and 10 gives `不打折`.
  if (payType === PayType.Free) return '免费';
  return price < 10 ? `${price} 折` : '不打折';
};

/** The page for making an album, or changing one. */
export const AlbumFormPage = observer(function AlbumFormPage() {
  const {videoAlbum} = usePageData<'videoAlbumsAdd'>();
  // The page data counts for the first drawing alone. Building the model outside the initializer
  // would throw away what has been written with each redraw.
  const [vm] = useState(() => new AlbumForm(videoAlbum));
  const [accepted, accept] = useState(false);
  const {form} = vm;
  const {cover, forumId, payType, price} = form.values;
  // The form holds the cover as a kept file or as what the service knows it by; `useShown` makes
  // of it what `Image` can load. While there is nothing to show, the placeholder is drawn.
  const uri = useShown(cover);
  useEffect(() => void needCategories(), []);
  // `toReversed` answers a copy, so the manager's own list keeps its order. The chips know a
  // category by its index alone, hence names, chosen index and `onChoose` must all go by this one
  // array. When no category matches `forumId`, `findIndex` gives -1 and no chip is chosen.
  const categories = courseCategoryManager.categories.toReversed();
  // A new album has no `totalTopics`, so it gets neither the warning about a second audit nor the
  // toast that speaks of one.
  const hasVideos = !!videoAlbum?.totalTopics;
  const page = useOwnPage();
  const submit = async () => {
    // Whatever the form doesn't take leaves the user here with the faults at their fields. If the
    // request rejects, neither toast nor `leave` is reached.
    if (!(await vm.submit())) return;
    Toast.show(hasVideos ? '已提交，通过审核后重新出现在课程里' : '已提交，通过审核后就能放视频');
    page.leave();
  };
  // Offers free and ten prices in falling order: index 0 gives 10, undiscounted, and index 9 gives
  // 1. Free has the value 0, which no price has, so a single number tells the picker what is
  // chosen.
  const choosePrice = () =>
    pickOption({
      title: '价格',
      data: [
        {name: '免费，付费的视频在这里也免费看', value: 0},
        ...Array.from({length: 10}, (_, index) => ({name: priceWords(PayType.ratio, 10 - index), value: 10 - index})),
      ],
      value: payType === PayType.Free ? 0 : price,
      // Both fields are set together so that they can't contradict each other. Choosing 8 gives
      // `ratio` with 8; choosing 0 gives `Free` and puts the price back to 10.
      onChange: chosen =>
        form.set(chosen ? {payType: PayType.ratio, price: chosen} : {payType: PayType.Free, price: 10}),
    });
  return (
    <Page
      title={vm.id ? '修改视频集' : '新建视频集'}
      footer={
        <View>
          <Disclaimer checked={accepted} onChange={accept} />
          <Button sends onPress={submit}>
            {vm.id ? '重新提交' : '提交审核'}
          </Button>
        </View>
      }
    >
      {!!videoAlbum?.rejectReason && (
        <Card title="没有通过的原因">
          <AdaptorText byPeople selectable style={styles.text}>
            {videoAlbum.rejectReason}
          </AdaptorText>
        </Card>
      )}
      {hasVideos && (
        <AdaptorText style={styles.note}>
          修改后要重新审核，通过之前不出现在课程里。已经付款的人仍然可以观看。
        </AdaptorText>
      )}
      <Card style={styles.form}>
        <Press aria-label="选择封面" style={styles.cover} onPress={() => void vm.coverPicker()}>
          {uri ? (
            <Image source={{uri}} style={styles.picture} />
          ) : (
            <>
              <Sign icon={ImageIcon} size={26} color={colours.soft} />
              <AdaptorText style={styles.text}>选择封面</AdaptorText>
            </>
          )}
        </Press>
        <Fault>{form.faults.cover}</Fault>
        <CheckedField form={form} name="title" placeholder="标题" maxLength={50} />
        <CheckedField form={form} name="desc" placeholder="简介：一共讲什么，按什么顺序" maxLength={500} multiline />
        <Chips
          names={categories.map(({name}) => name)}
          chosen={categories.findIndex(({id}) => id === forumId)}
          onChoose={index => form.set({forumId: categories[index].id})}
        />
        <Fault>{form.faults.forumId}</Fault>
      </Card>
      <Rows>
        <Row title="价格" note="按其中视频的总价打折" value={priceWords(payType, price)} onPress={choosePrice} />
        <Row title="价格说明" onPress={() => leadTo('usualQuestionDetail', PRICES)} />
      </Rows>
    </Page>
  );
});

/**
 * The cover's frame keeps 16 to 9 with or without a picture, so the form doesn't jump when one is
 * chosen, and `overflow` cuts the picture to the round corners.
 */
const styles = StyleSheet.create({
  note: {marginHorizontal: 28, marginVertical: 12, fontSize: type.text, lineHeight: 22, color: colours.soft},
  form: {gap: 12},
  cover: {
    width: '100%',
    aspectRatio: 16 / 9,
    alignItems: 'center',
    gap: 4,
    borderRadius: 8,
    backgroundColor: colours.ground,
    overflow: 'hidden',
  },
  picture: {width: '100%', height: '100%'},
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft},
});
