import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Button} from './Button.tsx';
import {Buttons} from './Buttons.tsx';
import {CheckMark} from './CheckMark.tsx';
import {Press} from './Press.tsx';
import {Drawn} from './press/drawn.ts';
import type {Selection} from './Selection.ts';
import {TitleButton} from './Title.tsx';

type RowProps<Id extends string | number> = {selection: Selection<Id>; id: Id; children: ReactNode};

/** A row that can be chosen while its `Selection` is active; otherwise it reacts as it does by itself. */
export const Selectable = observer(function Selectable({selection, id, children}: RowProps<any>) {
  if (!selection.active) return children;
  const checked = selection.ids.has(id);
  return (
    <Press role="checkbox" aria-checked={checked} style={styles.row} onPress={() => selection.toggle(id)}>
      <CheckMark checked={checked} />
      <View style={styles.content} pointerEvents="none">
        <Drawn value>{children}</Drawn>
      </View>
    </Press>
  );
}) as <Id extends string | number>(props: RowProps<Id>) => ReactNode;

type BarProps<Id extends string | number> = {
  selection: Selection<Id>;
  /** The ids of all rows. */
  all: readonly Id[];
  /** Takes away the chosen ones. */
  onRemove?(): Promise<unknown>;
  /** What that is called, and in what the rows are counted: 删除 3 个. */
  removal?: string;
  unit?: string;
  /** What else can be done with them. */
  children?: ReactNode;
};

/** A page's footer while its rows are chosen. */
export const SelectionBar = observer(function SelectionBar({selection, all, children, ...props}: BarProps<any>) {
  const {onRemove, removal = '删除', unit = '个'} = props;
  const {size} = selection.ids;
  const checked = selection.has(all);
  return (
    <View style={styles.bar}>
      <Press role="checkbox" aria-checked={checked} style={styles.all} onPress={() => selection.toggleAll(all)}>
        <CheckMark checked={checked} partly={size > 0} />
        <AdaptorText style={styles.text}>全选</AdaptorText>
      </Press>
      <View style={styles.buttons}>
        <Buttons>
          {children}
          {onRemove && (
            <Button kind="danger" missing={!size && '请选择'} onPress={onRemove}>
              {size ? `${removal} ${size} ${unit}` : removal}
            </Button>
          )}
        </Buttons>
      </View>
    </View>
  );
}) as <Id extends string | number>(props: BarProps<Id>) => ReactNode;

/** In the title bar: lets rows be chosen, and ends that. */
export const SelectButton = observer(({selection, end = '完成'}: {selection: Selection<any>; end?: string}) => (
  <TitleButton onPress={() => (selection.active ? selection.end() : selection.start())}>
    {selection.active ? end : '管理'}
  </TitleButton>
));

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', paddingLeft: space.padding},
  content: {flex: 1},
  bar: {flexDirection: 'row', alignItems: 'center', gap: 16},
  all: {flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 4},
  buttons: {flex: 1},
  text: {fontSize: type.body, color: colours.ink},
});
