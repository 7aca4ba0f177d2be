/*
 * Supplies the pressable parts that are laid over a film: a bare sign, a sign with its name below,
 * and a button with text. They share the light colours meant for a dark veil and keep no state, so
 * whether something is on or is the main choice comes from the caller with each drawing.
 */
import type {ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';

type FilmSignProps = {
  icon: ComponentType<any>;
  /**
   * A FilmSign shows no text, so this is its only name for a screen reader; a FilmTile prints it
   * under the icon.
   */
  label: string;
  size?: number;
  /**
   * Changes the colour of the icon. In FilmSign a false value becomes undefined for aria-pressed,
   * so that a plain button is not announced as a switch that is off.
   */
  on?: boolean;
  onPress(): void;
};

/** A control at the edge of a film. */
export const FilmSign = ({icon, label, size = 24, on = false, onPress}: FilmSignProps) => (
  <Press aria-label={label} aria-pressed={on || undefined} style={styles.sign} onPress={onPress}>
    <Sign icon={icon} size={size} color={on ? colours.onVeilLink : colours.onVeil} weight={2} />
  </Press>
);

/**
 * Leaves out `size`, as tiles draw their icons at 22 to stand evenly in the bar.
 */
type FilmTileProps = Omit<FilmSignProps, 'size'> & {
  /** In place of a label that is a mere figure. */
  'aria-label'?: string;
};

/** A sign over its name, in the bar above a film that fills the screen. */
export const FilmTile = ({icon, label, 'aria-label': said, on = false, onPress}: FilmTileProps) => (
  <Press aria-label={said} style={styles.tile} onPress={onPress}>
    <Sign icon={icon} size={22} color={on ? colours.onVeilLink : colours.onVeil} weight={2} />
    <AdaptorText numberOfLines={1} style={styles.name}>
      {label}
    </AdaptorText>
  </Press>
);

/**
 * `children` is a plain string because it goes into a single line of text. isMain lays the accent
 * colour over the background from the styles, and without an icon its margin goes too.
 */
type FilmButtonProps = {children: string; icon?: ComponentType<any>; isMain?: boolean; onPress(): void};

/** A button on the veil that lies over a film. */
export const FilmButton = ({children, icon, isMain = false, onPress}: FilmButtonProps) => (
  <Press style={[styles.button, isMain && {backgroundColor: colours.accentStrong}]} onPress={onPress}>
    {icon && (
      <View style={styles.icon}>
        <Sign icon={icon} size={18} color={colours.onVeil} weight={2.2} />
      </View>
    )}
    <AdaptorText numberOfLines={1} style={styles.word}>
      {children}
    </AdaptorText>
  </Press>
);

/**
 * The least width of 48 gives tiles with short names the same room, so a name that changes within
 * it does not push its neighbours.
 */
const styles = StyleSheet.create({
  sign: {alignItems: 'center'},
  tile: {alignItems: 'center', gap: 2, minWidth: 48},
  name: {fontSize: type.caption, color: colours.onVeil},
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: space.touch / 2,
    paddingHorizontal: 20,
    backgroundColor: colours.veilLine,
  },
  icon: {marginRight: 6},
  word: {fontSize: type.body, fontWeight: '600', color: colours.onVeil},
});
