import type {StyleProp, TextStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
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
  const link = isSomebody(userId) && {role: 'link' as const, onPress: () => openPerson(userId)};
  return (
    <AdaptorText asWritten numberOfLines={inline ? undefined : 1} style={style} {...link}>
      {name}
    </AdaptorText>
  );
}
