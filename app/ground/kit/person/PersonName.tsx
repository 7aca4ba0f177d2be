import {type StyleProp, StyleSheet, type TextStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Press} from '../Press.tsx';
import {isSomebody, openPerson} from './openPerson.ts';

type Props = {
  name: string;
  /** Missing, or 0, for somebody who hides. */
  userId?: number;
  /** Stands within a text, and breaks with it. */
  inline?: boolean;
  style?: StyleProp<TextStyle>;
};

/** Somebody's name, which leads to their page as their picture does. */
export function PersonName({name, userId, inline = false, style}: Props) {
  const open = isSomebody(userId) ? () => openPerson(userId) : undefined;
  const text = (
    <AdaptorText asWritten numberOfLines={inline ? undefined : 1} style={style} onPress={inline ? open : undefined}>
      {name}
    </AdaptorText>
  );
  if (inline || !open) return text;
  return (
    <Press role="link" reach={8} style={styles.name} onPress={open}>
      {text}
    </Press>
  );
}

const styles = StyleSheet.create({name: {flexShrink: 1}});
