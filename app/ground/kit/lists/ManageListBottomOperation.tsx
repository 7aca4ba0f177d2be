/*
 * Draws the bar that lies over the bottom of a list in manage mode: a select-all checkbox with the
 * count of marked rows on one side, the operation and delete buttons on the other. It holds no
 * selection itself: the count and the all-marked state come in as properties, and presses go back
 * out through callbacks.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Press} from '../Press.tsx';
import {PlainButton, type PlainButtonProps} from '../press/PlainButton.tsx';
import type {Picture} from '../ui/Icon.tsx';
import {useBottomInset} from '../ui/useBottomInset.ts';
import {CheckMark} from '../CheckMark.tsx';

/**
 * Height without the bottom inset. `ManageList` leaves `BAR + inset` free below its rows, so the
 * two have to use the same number.
 */
export const BAR = 60;
/**
 * Has to stay a six-digit hex colour: the delete button appends `1A` to it for its ground, which
 * gives `#FF334B1A`, about 10% opaque (26 of 255).
 */
const RED = '#FF334B';

export type ManageListBottomOperationProps = {
  isShow?: boolean;
  /**
   * Decides both the mark and what a press does: `clearCheck` when true, `checkAll` when false.
   */
  isCheckAll?: boolean;
  checkAll?(): void;
  clearCheck?(): void;
  countChecked?: number;
  isShowCount?: boolean;
  isShowDelete?: boolean;
  isShowOperation?: boolean;
  /** Laid over the button's own properties. */
  deleteButton?: PlainButtonProps;
  /**
   * Spread after the defaults, so a `text` here replaces 操作 and a `textStyle` replaces the default
   * one whole, while `style` is added to the bar's own.
   */
  operationButton?: PlainButtonProps;
  checkImage?: Picture;
  paddingHorizontal?: number;
};

/** What can be done with the selected rows, over the bottom of the list. */
export const ManageListBottomOperation = observer(function ManageListBottomOperation({
  isShow = false,
  isCheckAll = false,
  checkAll,
  clearCheck,
  countChecked = 0,
  isShowCount = true,
  isShowDelete = true,
  isShowOperation = false,
  deleteButton,
  operationButton,
  checkImage,
  paddingHorizontal = 15,
}: ManageListBottomOperationProps) {
  const inset = useBottomInset();
  // The hook above has to run before this return, since React needs the same hooks in each render.
  if (!isShow) return null;
  // The inset is added to the height and taken again as padding: with an inset of 34 the bar is 94
  // high and its content keeps 60.
  return (
    <View style={[styles.bar, {height: BAR + inset, paddingBottom: inset, paddingHorizontal}]}>
      <View style={[styles.group, styles.texts]}>
        <Press
          role="checkbox"
          aria-checked={isCheckAll}
          aria-label="全选"
          style={styles.group}
          onPress={isCheckAll ? clearCheck : checkAll}
        >
          <CheckMark checked={isCheckAll} image={checkImage} />
          <AdaptorText numberOfLines={1} style={styles.all}>
            全选
          </AdaptorText>
        </Press>
        {isShowCount && (
          <AdaptorText numberOfLines={1} style={styles.count}>
            已选中<AdaptorText style={{fontSize: 14, color: RED}}>{countChecked}</AdaptorText>条
          </AdaptorText>
        )}
      </View>
      <View style={styles.group}>
        {isShowOperation && (
          <PlainButton
            fill="contained"
            status="inverted"
            height={40}
            text="操作"
            textStyle={{fontSize: 14}}
            {...operationButton}
            style={[styles.button, {marginRight: 15}, operationButton?.style]}
          />
        )}
        {isShowDelete && (
          <PlainButton
            fill="contained"
            height={40}
            text="删除"
            {...deleteButton}
            textStyle={{fontSize: 14, color: RED, fontWeight: '300'}}
            style={[styles.button, {backgroundColor: `${RED}1A`}, deleteButton?.style]}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '#fff',
  },
  group: {flexDirection: 'row', alignItems: 'center', flexShrink: 1},
  // The buttons give way first: a count that is cut off says nothing.
  texts: {flexShrink: 0},
  all: {fontSize: 14, marginLeft: 5},
  count: {fontSize: 14, marginLeft: 20, marginRight: 10},
  button: {width: 100, paddingHorizontal: 8, borderRadius: 20, flexShrink: 1},
});
