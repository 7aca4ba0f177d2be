import {observer} from 'mobx-react-lite';
import type {ComponentType, ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {currentLocale, spellsSigns} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {NewDot} from './NewDot.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';
import {FontSizeStore} from '../shell/FontSizeStore.ts';

export type Word = {
  text: string;
  /** Only for what is the user's own. */
  icon?: ComponentType<any>;
  /** How much is new behind it. */
  count?: number;
  onPress(): unknown;
};

type Props = {
  title?: string;
  words: readonly (Word | undefined)[];
  /** Above them. */
  children?: ReactNode;
};

/** A card with all that can be done besides: words in columns, which nobody has to read to go on. */
export const Words = observer(function Words({title, words, children}: Props) {
  const shown = words.filter(word => word !== undefined);
  if (!shown.length) return null;
  // Chinese alone is short enough for three beside their signs.
  const isShort = !spellsSigns() && FontSizeStore.fontS <= 0 && !shown.some(({icon}) => icon);
  const isRoomy = currentLocale().startsWith('zh') || isShort;
  const width = isRoomy ? '33.33%' : '50%';
  return (
    <View style={styles.card}>
      {title !== undefined && (
        <AdaptorText role="heading" style={styles.title}>
          {title}
        </AdaptorText>
      )}
      {children}
      <View style={styles.words}>
        {shown.map(({text, icon, count = 0, onPress}) => (
          <Press
            key={text}
            aria-label={count > 0 ? `${text}，${count} 条新的` : undefined}
            style={[styles.word, {width}]}
            onPress={() => void onPress()}
          >
            {icon && <Sign icon={icon} size={20} color={colours.accentStrong} />}
            <AdaptorText numberOfLines={2} style={styles.text}>
              {text}
            </AdaptorText>
            {count > 0 && <NewDot style={styles.dot} />}
          </Press>
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    marginBottom: 0,
    paddingVertical: 4,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  title: {
    paddingTop: 8,
    paddingHorizontal: space.padding,
    fontSize: type.text,
    lineHeight: 22,
    fontWeight: '600',
    color: colours.ink,
  },
  words: {flexDirection: 'row', flexWrap: 'wrap', paddingLeft: space.padding},
  word: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 8,
    paddingRight: 8,
    paddingVertical: 4,
  },
  // At the upper corner of the last sign.
  dot: {marginLeft: -5, marginBottom: 14},
  text: {flexShrink: 1, fontSize: type.text, lineHeight: 20, color: colours.ink},
});
