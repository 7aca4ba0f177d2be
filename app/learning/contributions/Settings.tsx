/*
 * Shows category, price, publishing time and origin of one or several films as four boxes, and
 * opens a chooser for the box that is pressed. Nothing is stored here: a choice goes out through
 * `onChange` as a partial film, and the boxes follow when the caller's films change. Where the
 * films differ a box says so, while its chooser starts from the first film.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BottomInputModal} from '../../ground/kit/BottomInputModal.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {NETWORK_FAILURE} from '../../ground/network/request.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {VipVm} from '../../people/vip/index.ts';
import {courseCategoryManager, needCategories} from '../courses/index.ts';
import type {ContributionVideo} from './ContributionVideo.ts';
import {PrivatePriceVm} from './PrivatePriceVm.ts';
import {firstTime, shortTime, SOONEST, timeOf, timeWheels} from './publishTime.ts';

type Props = {
  /** One film, or all of which the same is to hold. */
  videos: readonly ContributionVideo[];
  /**
   * Carries only the fields that were chosen, such as `{forumId}`; applying them to all of
   * `videos` is left to the caller.
   */
  onChange(changes: Partial<ContributionVideo>): void;
};

/**
 * Zero is falsy and reads as free, so the preset 0 in `choosePrice` gets its words here too.
 */
export const priceWords = (price: number) => (price ? yuanText(price) : '免费');

export function choosePrice(price: number, onChange: (chosen: {charged: boolean; price: number}) => void) {
  // `charged` follows from the sum, so the two can't contradict each other: 0 gives `{charged:
  // false, price: 0}`.
  const take = (yuan: number) => onChange({charged: yuan > 0, price: yuan});
  const [least, most] = [PrivatePriceVm.getMinPrices(), PrivatePriceVm.getMaxPrices()];
  const other = () =>
    BottomInputModal.show({
      title: '其他价格',
      placeholder: `¥${least} 到 ¥${most}`,
      inputMaxLength: 5,
      faultOf(text) {
        // Text that is no number becomes NaN and fails as no integer, just as 12.5 does.
        const yuan = Number(text);
        return Number.isInteger(yuan) && yuan >= least && yuan <= most
          ? undefined
          : `请输入 ${least} 到 ${most} 的整数`;
      },
      onConfirm: text => take(Number(text)),
    });
  // The set drops a second 0 if `getMoneys` has one already, and keeps free in front.
  const presets = [...new Set([0, ...PrivatePriceVm.getMoneys()])];
  const data = presets.map(value => ({name: priceWords(value), value}));
  pickOption<number>({
    title: '价格',
    data: most > least ? [...data, {name: '其他价格', value: -1}] : data,
    value: price,
    // -1 is no price but marks the row for other sums, so it has to be caught before `take` would
    // report it.
    onChange: value => (value < 0 ? other() : take(value)),
  });
}

function chooseTime(video: ContributionVideo, onChange: Props['onChange']) {
  const pick = () => {
    const wheels = timeWheels();
    // A film without a time of its own opens the wheels at the first full hour that may be chosen.
    const present = video.timingPublishFlag ? video.publishTime : firstTime();
    WheelSheet.show({
      title: '定时发布',
      columns: wheels.columns,
      picked: wheels.at(present),
      onPicker(picked) {
        const publishTime = wheels.chosen(picked);
        // The wheels begin with a whole day, part of which may be too soon. At 09:00 in Beijing
        // that day is today: 20:00 and even 21:00 are refused, 21:15 passes.
        if (timeOf(publishTime) <= Date.now() + SOONEST) return Toast.show('不可选择12小时内定时发布');
        onChange({timingPublishFlag: true, publishTime});
      },
    });
  };
  const timed = async () => {
    // Others than members are asked first, and the film keeps its present setting whether or not
    // they go on to the VIP page.
    if (VipVm.userVip) return pick();
    const content = '您定好时间，通过审核的视频到时自动出现。';
    if (await confirm({title: '定时发布是会员的权益', content, action: '开通 VIP'})) leadTo('vipPage');
  };
  pickOption({
    title: '发布时间',
    data: [
      {name: '过审就发布', value: false},
      {name: '定时发布，12 小时后到 30 天内', value: true},
    ],
    value: video.timingPublishFlag,
    // Turning the timer off empties `publishTime` as well, so that no former time stays behind.
    onChange: isTimed => (isTimed ? void timed() : onChange({timingPublishFlag: false, publishTime: ''})),
  });
}

/** What can be set for one film, and for all of them at once. */
export const Settings = observer(function Settings({videos, onChange}: Props) {
  const [first] = videos;
  if (!first) return null;
  const {categories} = courseCategoryManager;
  // Compares the words and not the values: two films whose categories are both unknown count as
  // alike, and the box asks for a choice.
  const common = (words: (video: ContributionVideo) => string) =>
    videos.every(video => words(video) === words(first)) ? words(first) : '各不相同';
  const chooseCategory = async () => {
    await needCategories();
    const data = courseCategoryManager.pictureCategory;
    // The list is read after the wait, when it may have been filled; if it is still empty, a
    // message takes the place of a chooser without rows.
    if (!data.length) return Toast.show(NETWORK_FAILURE);
    pickOption({title: '分类', data, value: first.forumId, onChange: forumId => onChange({forumId})});
  };
  const chooseOrigin = () =>
    pickOption({
      title: '声明',
      data: [
        {name: '原创', value: true},
        {name: '转载，已得到作者许可', value: false},
      ],
      value: first.originalFlag,
      onChange: originalFlag => onChange({originalFlag}),
    });
  const boxes = [
    {
      name: '分类',
      value: common(({forumId}) => categories.find(({id}) => id === forumId)?.name ?? '请选择'),
      onPress: chooseCategory,
    },
    {
      name: '价格',
      value: common(({price}) => priceWords(price)),
      onPress: () => choosePrice(first.price, onChange),
    },
    {
      name: '发布',
      value: common(video => (video.timingPublishFlag ? shortTime(video.publishTime) : '过审后')),
      onPress: () => chooseTime(first, onChange),
    },
    {name: '声明', value: common(({originalFlag}) => (originalFlag ? '原创' : '转载')), onPress: chooseOrigin},
  ];
  return (
    <View style={styles.boxes}>
      {boxes.map(({name, value, onPress}) => (
        <Press key={name} aria-label={`${name}，${value}`} style={styles.box} onPress={onPress}>
          <AdaptorText style={styles.name}>{name}</AdaptorText>
          <AdaptorText numberOfLines={1} style={styles.value}>
            {value}
          </AdaptorText>
        </Press>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  // Four in a line; with large letters two.
  boxes: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
  box: {
    flexGrow: 1,
    minWidth: 64,
    minHeight: 52,
    borderRadius: 8,
    paddingHorizontal: 10,
    backgroundColor: colours.ground,
  },
  name: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  value: {fontSize: type.text, lineHeight: 21, color: colours.ink},
});
