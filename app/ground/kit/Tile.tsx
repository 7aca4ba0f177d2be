import type {ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Badge} from './Badge.tsx';
import {Disc} from './Disc.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';
import {wholeWords} from './webStyle.ts';

type Props = {
  icon: ComponentType<any>;
  label: string;
  /** In place of a label that is a mere figure. */
  'aria-label'?: string;
  /** How much is new behind it. */
  count?: number;
  /** Its act has been done, such as a vote. */
  on?: boolean;
  /** Something is new that nobody counts. */
  dot?: boolean;
  /** Draws the sign on a round ground. */
  disc?: boolean;
  onPress?(): void;
};

/** A sign over its name. Several of them stand in `Tiles`, one or two beside the buttons of a footer. */
export const Tile = ({
  icon,
  label,
  'aria-label': said = label,
  count = 0,
  on = false,
  dot = false,
  disc = false,
  onPress,
}: Props) => (
  <Press
    aria-label={count > 0 ? `${said}，${count} 条新的` : dot ? `${said}，有更新` : said}
    style={styles.tile}
    onPress={onPress}
  >
    <View>
      {disc ? (
        <Disc icon={icon} kind="accent" size={50} />
      ) : (
        <Sign icon={icon} size={24} color={on ? colours.accentStrong : colours.ink} />
      )}
      {(dot || count > 0) && <Badge count={dot ? undefined : count} />}
    </View>
    <AdaptorText numberOfLines={2} style={[styles.label, wholeWords, on && {color: colours.accentStrong}]}>
      {label}
    </AdaptorText>
  </Press>
);

const styles = StyleSheet.create({
  tile: {alignItems: 'center', gap: 6, minWidth: 52},
  label: {fontSize: type.side, lineHeight: 18, color: colours.ink, textAlign: 'center'},
});
