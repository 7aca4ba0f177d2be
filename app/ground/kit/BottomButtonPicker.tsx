import {useState} from 'react';
import {ScrollView, View} from 'react-native';
import {BottomModalContainer} from './sheets/BottomModalContainer.tsx';
import {SheetBody} from './sheets/SheetBody.tsx';
import {PlainButton} from './press/PlainButton.tsx';
import {useModal} from './overlays/KitModal.tsx';
import {getHexWithAlpha, type Overrides, sheet, useStyles} from './ui/theme.ts';
import {PickerHeader} from './pickers/PickerHeader.tsx';

const pickerStyles = sheet(theme => ({
  body: {backgroundColor: '#fff', borderTopLeftRadius: 15, borderTopRightRadius: 15, paddingBottom: 20},
  title_box: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    paddingTop: 12,
    paddingLeft: 20,
    paddingRight: 8,
  },
  title: {fontSize: 16, color: '#000', fontWeight: theme.bold, paddingBottom: 11},
  close: {width: 20, height: 20, tintColor: theme.text_l_color},
  item_box: {flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 7.5},
  item_view: {width: '33%', paddingHorizontal: 7.5},
  item: {
    height: 50,
    borderRadius: 5,
    backgroundColor: '#f6f6f6',
    marginTop: 15,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: {fontSize: 14, color: theme.text_p_color, fontWeight: theme.regular},
  checkItem: {
    borderWidth: 1,
    borderColor: theme.theme_color,
    backgroundColor: getHexWithAlpha(theme.theme_color, 0.1),
  },
  checkText: {color: theme.theme_color, fontWeight: theme.bold},
}));

export type ButtonPickerProps<Item extends {text: string}> = {
  title?: string;
  data: readonly Item[];
  activeIndex?: number;
  onPicker(item: Item, index: number): void;
  minItemBoxHeight?: number;
  maxItemBoxHeight?: number;
  styles?: Overrides<keyof ReturnType<typeof pickerStyles>>;
};

/** One choice out of a grid of short words. */
export function BottomButtonPicker<Item extends {text: string}>(props: ButtonPickerProps<Item>) {
  const {title, data, activeIndex = 0, onPicker, minItemBoxHeight = 195, maxItemBoxHeight = 260} = props;
  const styles = useStyles(pickerStyles, props.styles);
  const modal = useModal();
  const [chosen, setChosen] = useState(activeIndex);
  return (
    <SheetBody style={styles.body}>
      <PickerHeader title={title} styles={{box: styles.title_box, title: styles.title, close: styles.close}} />
      <ScrollView
        role="radiogroup"
        aria-label={title}
        showsVerticalScrollIndicator={false}
        style={{minHeight: minItemBoxHeight, maxHeight: maxItemBoxHeight}}
        contentContainerStyle={styles.item_box}
      >
        {data.map((item, index) => {
          const checked = index === chosen;
          return (
            <View key={`${index} ${item.text}`} style={styles.item_view}>
              <PlainButton
                role="radio"
                aria-checked={checked}
                text={item.text}
                textStyle={[styles.text, checked && styles.checkText]}
                style={[styles.item, checked && styles.checkItem]}
                onPress={() => {
                  if (modal.isLeaving) return;
                  setChosen(index);
                  modal.choose(() => onPicker(item, index));
                }}
              />
            </View>
          );
        })}
      </ScrollView>
    </SheetBody>
  );
}

BottomButtonPicker.show = <Item extends {text: string}>(props: ButtonPickerProps<Item>, duration = 500) =>
  BottomModalContainer.show(<BottomButtonPicker {...props} />, {duration});
