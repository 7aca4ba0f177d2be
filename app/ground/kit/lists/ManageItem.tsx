/*
 * Draws one row of a list in two modes. While the list is being managed, the whole row is a
 * checkbox: a press toggles the row's index in the shared controller and then tells the owner, and
 * the content takes no touches. Otherwise the press is disabled and touches reach the content.
 */
import {LinearGradient} from 'expo-linear-gradient';
import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Press} from '../Press.tsx';
import type {Picture} from '../ui/Icon.tsx';
import {CheckMark} from '../CheckMark.tsx';
import type {ManageListController} from './ManageListController.ts';

type Props = {
  index: number;
  vm: ManageListController;
  manageMode: boolean;
  paddingHorizontalItem?: number;
  linearWidth?: number;
  checkImage?: Picture;
  onChecked(): void;
  children: ReactNode;
};

/** A row that can be selected while its list is being managed; otherwise only its content reacts. */
export const ManageItem = observer(function ManageItem({index, vm, manageMode, ...props}: Props) {
  const {paddingHorizontalItem: padding, linearWidth = 100, checkImage, onChecked, children} = props;
  // Marks belong to the index, not to the row's data. Reading `checkList` inside the observer
  // redraws the row when its mark changes.
  const checked = manageMode && vm.checkList.includes(index);
  return (
    <Press
      role={manageMode ? 'checkbox' : undefined}
      aria-checked={manageMode ? checked : undefined}
      accessible={manageMode}
      disabled={!manageMode}
      aria-disabled={undefined}
      activeOpacity={1}
      style={[styles.row, {paddingHorizontal: padding}]}
      onPress={() => {
        // The mark changes first, so `onChecked` runs with the controller already up to date. It
        // is not told whether the mark went on or off.
        vm.check(index);
        onChecked();
      }}
    >
      {manageMode && (
        <View style={[styles.mark, {marginRight: padding}]}>
          <CheckMark checked={checked} image={checkImage} />
        </View>
      )}
      <View style={[styles.content, manageMode && {pointerEvents: 'none'}]}>{children}</View>
      {manageMode && (
        // The mark has pushed the content to the right: its end fades out instead of being cut.
        <View style={styles.end}>
          <LinearGradient
            colors={['#ffffff00', '#ffffff']}
            start={{x: 0, y: 0}}
            end={{x: 1, y: 0}}
            style={{width: linearWidth}}
          />
          <View style={{width: padding ?? 15, backgroundColor: '#ffffff'}} />
        </View>
      )}
    </Press>
  );
});

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'flex-start', overflow: 'hidden'},
  mark: {justifyContent: 'center'},
  content: {width: '100%', justifyContent: 'center'},
  end: {position: 'absolute', top: 0, right: 0, bottom: 0, flexDirection: 'row', pointerEvents: 'none'},
});
