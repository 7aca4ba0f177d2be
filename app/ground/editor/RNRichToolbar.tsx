/*
 * Draws the toolbar below the editor: a fixed row of icons and, above it, at most one open panel
 * with groups of buttons. A press sends a command to the view model, which posts it to the page;
 * the page reports the state at the caret, and the buttons light up by that report, not by the
 * press. Colours need a translation on this way: '#ff8000' is sent as it stands, but compared as
 * 'rgb(255, 128, 0)', blanks included.
 */
import AlignCenter from 'lucide-react-native/icons/text-align-center';
import AlignLeft from 'lucide-react-native/icons/text-align-start';
import AlignRight from 'lucide-react-native/icons/text-align-end';
import Bold from 'lucide-react-native/icons/bold';
import Bullets from 'lucide-react-native/icons/list';
import Font from 'lucide-react-native/icons/type';
import ImageIcon from 'lucide-react-native/icons/image';
import Italic from 'lucide-react-native/icons/italic';
import Numbers from 'lucide-react-native/icons/list-ordered';
import Redo from 'lucide-react-native/icons/redo-2';
import Strike from 'lucide-react-native/icons/strikethrough';
import Underline from 'lucide-react-native/icons/underline';
import Undo from 'lucide-react-native/icons/undo-2';
import {observer} from 'mobx-react-lite';
import type {ComponentType, ReactNode} from 'react';
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {Press} from '../kit/Press.tsx';
import {useBottomInset} from '../kit/frame/useBottomInset.ts';
import {keepsFocus} from '../kit/press/keepsFocus.ts';
import {Sign} from '../kit/Sign.tsx';
import {written} from '../skins/hues.ts';
import {colours, type} from '../skins/look.ts';
import type {RichEditorVm} from './RichEditorVm.ts';

/**
 * The command serves twice: it is sent when the button is pressed, and it is looked up among the
 * active ones to light the button. It must therefore be spelt as the page reports it. It is also
 * the React key, so it may occur once in a list.
 */
type Tool = {label: string; icon: ComponentType<any>; command: string};

/**
 * These can be combined, and each lights up by itself when the page reports it.
 */
const marks: Tool[] = [
  {label: '加粗', icon: Bold, command: 'bold'},
  {label: '斜体', icon: Italic, command: 'italic'},
  {label: '下划线', icon: Underline, command: 'underline'},
  {label: '删除线', icon: Strike, command: 'strikeThrough'},
];
/**
 * The page's report decides which side is lit; nothing here puts out the other two when one is
 * pressed.
 */
const sides: Tool[] = [
  {label: '居左', icon: AlignLeft, command: 'justifyLeft'},
  {label: '居中', icon: AlignCenter, command: 'justifyCenter'},
  {label: '居右', icon: AlignRight, command: 'justifyRight'},
];
const lists: Tool[] = [
  {label: '圆点列表', icon: Bullets, command: 'insertUnorderedList'},
  {label: '数字列表', icon: Numbers, command: 'insertOrderedList'},
];
/** The forum's numbers for sizes: 3 is the usual one. */
const SIZES = {小: '2', 标准: '3', 大: '4', 超大: '5'};

/** Reads the colour at the caret as browsers tell it. */
const rgbOf = (colour: string) =>
  `rgb(${[1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16)).join(', ')})`;

/** The room that the page needs besides the panel: title, toolbar, and a few lines of the text. */
const REST = 250;
/** Two of its groups. */
const LOWEST = 96;

/**
 * Pictures are left to the page around it, since they have to be chosen and stored before the
 * editor can show them.
 */
type Props = {vm: RichEditorVm; onPicture(): void};

/** The acts for the text at the caret. */
export const RNRichToolbar = observer(function RNRichToolbar({vm, onPicture}: Props) {
  // Added as padding inside the bar, so that the bar's own background also fills this strip.
  const inset = useBottomInset();
  return (
    <View style={[styles.bar, {paddingBottom: inset}]}>
      {vm.panel === 'font' && (
        <Panel>
          <Group name="文字格式">
            <Tools vm={vm} tools={marks} />
          </Group>
          <Group name="字号">
            {Object.entries(SIZES).map(([name, size]) => (
              <Button key={name} label={name} on={vm.size === size} onPress={() => vm.send('fontSize', {value: size})}>
                <AdaptorText style={[styles.size, vm.size === size && {color: colours.accentStrong}]}>
                  {name}
                </AdaptorText>
              </Button>
            ))}
          </Group>
          <Group name="文本颜色">
            {Object.entries(written).map(([name, colour]) => (
              <Button
                key={name}
                label={name}
                on={vm.color === rgbOf(colour)}
                onPress={() => vm.send('foreColor', {value: colour})}
              >
                <View style={[styles.colour, {backgroundColor: colour}]} />
              </Button>
            ))}
          </Group>
          <Group name="对齐方式">
            <Tools vm={vm} tools={sides} />
          </Group>
        </Panel>
      )}
      {vm.panel === 'paragraph' && (
        <Panel>
          <Group name="列表">
            <Tools vm={vm} tools={lists} />
          </Group>
        </Panel>
      )}
      <View style={styles.row}>
        <IconButton label="图片" icon={ImageIcon} onPress={onPicture} />
        <IconButton label="字体" icon={Font} on={vm.panel === 'font'} onPress={() => vm.toggle('font')} />
        <IconButton label="段落" icon={Bullets} on={vm.panel === 'paragraph'} onPress={() => vm.toggle('paragraph')} />
        <View style={styles.split} />
        <IconButton label="撤销" icon={Undo} onPress={() => vm.send('undo')} />
        <IconButton label="重做" icon={Redo} onPress={() => vm.send('redo')} />
      </View>
    </View>
  );
});

/** Above a keyboard it leaves room for what is being written, and scrolls. */
function Panel({children}: {children: ReactNode}) {
  // The hook renders the panel again when the window changes, for example when the phone is
  // turned. A window 800 high allows a panel of 550; one 300 high would leave only 50, so the
  // lower limit of 96 holds and the rest is reached by scrolling. Taps persist, so that a button
  // works at the first press and the keyboard stays.
  const {height} = useWindowDimensions();
  return (
    <ScrollView
      style={[styles.panel, {maxHeight: Math.max(LOWEST, height - REST)}]}
      contentContainerStyle={styles.groups}
      keyboardShouldPersistTaps="always"
    >
      {children}
    </ScrollView>
  );
}

/**
 * An observer of its own, because isSelect is read while this part renders and not while the
 * toolbar does. When the caret moves into bold text, the lists of tools render again by
 * themselves.
 */
const Tools = observer(({vm, tools}: {vm: RichEditorVm; tools: Tool[]}) =>
  tools.map(({label, icon, command}) => (
    <IconButton key={command} label={label} icon={icon} on={vm.isSelect(command)} onPress={() => vm.send(command)} />
  )),
);

/**
 * One line of a panel: the name on the left, its buttons after it.
 */
const Group = ({name, children}: {name: string; children: ReactNode}) => (
  <View style={styles.group}>
    <AdaptorText style={styles.name}>{name}</AdaptorText>
    {children}
  </View>
);

/**
 * Without on, a button counts as not pressed, which suits acts such as undo that have no state.
 */
type ButtonProps = {label: string; on?: boolean; onPress(): void; children: ReactNode};

/** The caret stays where it is while the toolbar is pressed. */
const Button = ({label, on = false, onPress, children}: ButtonProps) => (
  <Press
    {...keepsFocus}
    aria-label={label}
    aria-pressed={on}
    reach={0}
    style={[styles.button, on && {backgroundColor: colours.accentSoft}]}
    onPress={onPress}
  >
    {children}
  </Press>
);

/**
 * Takes on out of the rest because it is needed twice: for the colour of the sign here, and for
 * the background and the pressed state in Button. Where it is undefined, Button's default turns it
 * into false.
 */
const IconButton = ({icon, on, ...button}: Omit<ButtonProps, 'children'> & {icon: ComponentType<any>}) => (
  <Button on={on} {...button}>
    <Sign icon={icon} size={20} color={on ? colours.accentStrong : colours.soft} />
  </Button>
);

/**
 * The fixed width of name makes the buttons of all groups start at the same edge. The minHeight of
 * group is what LOWEST counts on, 2 × 48 = 96, so change them together. A ScrollView grows into
 * free room by default; flexGrow 0 keeps the panel as high as its content, up to its maxHeight.
 */
const styles = StyleSheet.create({
  bar: {borderTopWidth: 1, borderColor: colours.hairline, backgroundColor: colours.card},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around', minHeight: 46},
  split: {width: 1, height: 20, backgroundColor: colours.hairline},
  panel: {flexGrow: 0, borderBottomWidth: 1, borderColor: colours.hairline},
  groups: {paddingHorizontal: 16, paddingVertical: 6},
  group: {flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 48},
  name: {width: 68, fontSize: type.side, color: colours.soft},
  button: {minWidth: 44, minHeight: 40, borderRadius: 8, alignItems: 'center', justifyContent: 'center'},
  size: {fontSize: type.text, color: colours.ink},
  colour: {width: 20, height: 20, borderRadius: 10},
});
