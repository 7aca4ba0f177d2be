import {useState} from 'react';
import {FlatList} from 'react-native';
import {AdaptorText} from './AdaptorText.tsx';
import {BottomModalContainer} from './sheets/BottomModalContainer.tsx';
import {SheetBody} from './sheets/SheetBody.tsx';
import {PlainButton} from './press/PlainButton.tsx';
import {Icon, type Picture} from './ui/Icon.tsx';
import {IconSource} from './ui/IconSource.tsx';
import {useModal} from './overlays/KitModal.tsx';
import {type Overrides, sheet, useStyles} from './ui/theme.ts';
import {PickerHeader} from './pickers/PickerHeader.tsx';

const ROW = 52;

const pickerStyles = sheet(theme => ({
  body: {backgroundColor: '#fff', borderTopLeftRadius: 15, borderTopRightRadius: 15, paddingTop: 25, paddingBottom: 10},
  titleBox: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 20,
    paddingRight: 8,
    marginTop: -12,
  },
  title: {fontSize: 14, color: '#000', fontWeight: theme.regular},
  close: {width: 20, height: 20, tintColor: theme.text_l_color},
  item: {
    width: '100%',
    height: ROW,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  label: {fontSize: 17, color: '#000', flexShrink: 1},
  checkItem: {backgroundColor: '#F7F7F7'},
  checkedText: {color: theme.theme_color},
  checkImage: {width: 24, height: 24, tintColor: theme.theme_color},
}));

export type ListPickerProps<Item extends {text: string}> = {
  title?: string;
  data: readonly Item[];
  /** Without one no row is marked. */
  activeIndex?: number;
  /** Rows that are seen at once. */
  numberOfLines?: number;
  checkImage?: Picture;
  onPicker(item: Item, index: number): void;
  styles?: Overrides<keyof ReturnType<typeof pickerStyles>>;
};

/** One choice out of a list. */
export function BottomListPicker<Item extends {text: string}>(props: ListPickerProps<Item>) {
  const {title, data, activeIndex = -1, checkImage = IconSource.check_2, onPicker} = props;
  const styles = useStyles(pickerStyles, props.styles);
  const lines = props.numberOfLines || 4;
  const modal = useModal();
  const [chosen, setChosen] = useState(activeIndex);
  const row = ({item, index}: {item: Item; index: number}) => {
    const checked = index === chosen;
    return (
      <PlainButton
        role="radio"
        aria-checked={checked}
        aria-label={item.text}
        style={[styles.item, checked && styles.checkItem]}
        onPress={() => {
          if (modal.isLeaving) return;
          setChosen(index);
          modal.choose(() => onPicker(item, index));
        }}
      >
        <AdaptorText numberOfLines={1} style={[styles.label, checked && styles.checkedText]}>
          {item.text}
        </AdaptorText>
        {checked && <Icon source={checkImage} style={styles.checkImage} />}
      </PlainButton>
    );
  };
  return (
    <SheetBody style={styles.body}>
      <PickerHeader title={title} styles={{box: styles.titleBox, title: styles.title, close: styles.close}} />
      <FlatList
        role="radiogroup"
        aria-label={title}
        data={data}
        extraData={chosen}
        renderItem={row}
        keyExtractor={(item, index) => `${index} ${item.text}`}
        getItemLayout={(_, index) => ({length: ROW, offset: ROW * index, index})}
        initialScrollIndex={Math.max(0, Math.min(activeIndex - Math.floor(lines / 2), data.length - lines))}
        style={{flexGrow: 0, maxHeight: ROW * lines}}
      />
    </SheetBody>
  );
}

BottomListPicker.show = <Item extends {text: string}>(props: ListPickerProps<Item>, duration = 500) =>
  BottomModalContainer.show(<BottomListPicker {...props} />, {duration});
