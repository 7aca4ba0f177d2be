import {type StyleProp, type TextStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {openPerson} from './openPerson.ts';

type Props = {
  name: string;
  /** Missing, or 0, for somebody who hides. */
  userId?: number;
  style?: StyleProp<TextStyle>;
};

/** Somebody's name, which leads to their page as their picture does. */
export const PersonName = ({name, userId, style}: Props) => (
  <AdaptorText
    asWritten
    numberOfLines={1}
    style={style}
    role={userId ? 'link' : undefined}
    onPress={userId ? () => openPerson(userId) : undefined}
  >
    {name}
  </AdaptorText>
);
