/*
 * Lays out a film as a pressable part, with cover, title and further content, and a handle beside
 * it. It holds no state: the press and its labels go straight to Press, and the order is the
 * handle's concern.
 */
import type {ComponentProps, ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {FilmCover} from './FilmCover.tsx';

/**
 * Types are taken from FilmCover and Press, so a change there is noticed here.
 */
type Props = Pick<ComponentProps<typeof FilmCover>, 'cover' | 'duration' | 'place'> &
  Pick<ComponentProps<typeof Press>, 'aria-expanded' | 'aria-label' | 'onPress'> & {
    /**
     * The handle stands outside the Press, so that touching it doesn't count as pressing the film.
     */
    title: string;
    /** Brings it to another place among the others. */
    handle: ReactNode;
    /** Below the title. */
    children?: ReactNode;
  };

/** One of several films whose order matters. */
export const FilmRow = ({cover, duration, place, title, handle, children, ...press}: Props) => (
  <View style={styles.row}>
    <Press activeOpacity={0.7} style={styles.film} {...press}>
      <FilmCover cover={cover} duration={duration} place={place} />
      <View style={styles.texts}>
        <AdaptorText byPeople numberOfLines={1} style={styles.title}>
          {title}
        </AdaptorText>
        {children}
      </View>
    </Press>
    {handle}
  </View>
);

/**
 * The film takes all the width that the handle leaves, and a long title is cut to one line within
 * it.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', paddingRight: 4},
  film: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 12,
    paddingLeft: 16,
    paddingVertical: 8,
  },
  texts: {flex: 1},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
});
