/*
 * Draws a round search box whose text belongs to the parent: typing and the clearing cross both go
 * through `onChangeText`, and the new text shows once it comes back as `value`. The search key
 * calls `onSearch` without the text, so the parent reads what it holds. The placeholder is also
 * the name for screen readers.
 */
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import {StyleSheet, type TextInputProps, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {Input} from './Input.tsx';
import {Press} from './Press.tsx';
import {keepsFocus} from './press/keepsFocus.ts';
import {Sign} from './Sign.tsx';

type Props = Pick<TextInputProps, 'placeholder' | 'autoFocus' | 'maxLength'> & {
  /**
   * The cross is there only while this isn't empty; a single space already brings it up.
   */
  value: string;
  /**
   * Also called with '' by the cross, which doesn't call `onSearch`.
   */
  onChangeText(text: string): void;
  /** The search key of the keyboard was pressed. */
  onSearch?(): void;
  /** It stands on white, in a card or a bar. */
  sunk?: boolean;
};

export const SearchField = ({value, onChangeText, onSearch, sunk = false, placeholder = '搜索', ...input}: Props) => (
  <View style={[styles.field, sunk && styles.sunk]}>
    <Sign icon={Search} size={18} color={colours.faint} />
    <Input
      role="searchbox"
      aria-label={placeholder}
      placeholder={placeholder}
      returnKeyType="search"
      {...input}
      value={value}
      onChangeText={onChangeText}
      onSubmitEditing={onSearch}
      style={styles.input}
    />
    {value !== '' && (
      <Press {...keepsFocus} aria-label="清空" style={styles.clear} onPress={() => onChangeText('')}>
        <Sign icon={X} size={16} color={colours.faint} />
      </Press>
    )}
  </View>
);

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingLeft: 14,
    borderRadius: 22,
    backgroundColor: colours.card,
  },
  sunk: {backgroundColor: colours.ground},
  input: {flex: 1, alignSelf: 'stretch', fontSize: type.body, padding: 0},
  clear: {alignItems: 'center'},
});
