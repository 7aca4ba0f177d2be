/*
 * Lets the person who broadcasts change a LiveVm and the running picture. The choosers read the
 * present value from the `live` they are given, open a picker or buttons, and write a pick back
 * through setLiveRoomInfo or setCourseware. The acts for turning, flipping and switching the
 * source return promises whose failures end in a toast, so a caller need not catch them. Nothing
 * is kept between calls.
 */
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {FilePicker} from '../../ground/kit/files/FilePicker.ts';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {choosePictures} from '../../ground/media/index.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {courseCategoryManager, needCategories} from '../courses/index.ts';
import {Config} from './Config.ts';
import {LiveApplication} from './LiveApplication.ts';
import type {LiveVm} from './LiveVm.ts';

/**
 * Zero and anything below it read 免费, while 30 reads 30元.
 */
export const priceText = (price: number) => (price > 0 ? `${price}元` : '免费');

/**
 * Undefined until the categories are there, and also when none of them has the room's forumId.
 */
export const categoryName = ({forumId}: LiveVm) =>
  courseCategoryManager.pictureCategory.find(({value}) => value === forumId)?.name;

export async function chooseCategory(live: LiveVm) {
  // categoryName reads this same list without waiting, so a wait here also serves it.
  await needCategories();
  const data = courseCategoryManager.pictureCategory;
  // An empty list ends in a toast, as the picker would have nothing to offer.
  if (!data.length) return Toast.show('获取直播分类失败');
  const onChange = (forumId: number) => live.setLiveRoomInfo({forumId});
  pickOption({title: '分类选择', data, value: live.forumId, onChange});
}

export const choosePrice = (live: LiveVm) =>
  pickOption({
    title: '价格选择',
    data: Config.prices.map(value => ({name: priceText(value), value})),
    value: live.price,
    onChange: price => live.setLiveRoomInfo({price}),
  });

export async function chooseCover(live: LiveVm) {
  // With no picture chosen the first entry is undefined, and the room keeps the cover it had.
  const [cover] = await choosePictures({crop: Config.cover});
  if (cover) live.setLiveRoomInfo({cover});
}

export function chooseCourseware(live: LiveVm) {
  const pick = () => void FilePicker.singlePdfPicker().then(document => live.setCourseware(document));
  // With no courseware yet there is nothing to exchange or drop, so the picker opens without the
  // question in between.
  if (!live.courseWareName) return pick();
  BottomButtons.show({
    title: '课件',
    buttons: [
      {text: '更换课件', onPress: pick},
      {text: '不用课件', danger: true, onPress: () => live.setCourseware(undefined)},
    ],
  });
}

export const turnPicture = (live: LiveVm) =>
  live.setLiveOrientation(!live.isAcross).catch(() => Toast.show('画面没有转过来，请重试'));

export const flipCamera = () =>
  LiveApplication.changeCamera(!LiveApplication.isFront).catch(() => Toast.show('切换摄像头失败'));

export const showScreen = () => LiveApplication.showScreen().catch(() => Toast.show('没有开始录屏'));

export const showCamera = () => LiveApplication.startPreview().catch(() => Toast.show('摄像头没有打开'));
