/*
 * Draws one pressable row: the picture with its badge, and beside it a line of label, title and
 * time above a single line of text. It keeps no state. `isNew` falls back to `count > 0` and alone
 * decides whether the badge is there and the title is bold, so `isNew={false}` hides a count of 5
 * too.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Badge} from './Badge.tsx';
import {Press} from './Press.tsx';

/**
 * With `isNew` alone the badge gets no number, since a `count` of 0 is handed on as undefined.
 */
type Props = {
  /** An `Avatar` or a `Disc`, 50 wide. */
  picture: ReactNode;
  title: string;
  /** Framed, before the title. */
  label?: string;
  /** The last words. */
  text: string;
  /**
   * Without it the title, which has `flex: 1`, takes its room.
   */
  time?: string;
  /** How many are unread. */
  count?: number;
  /** Unread, where nobody counts. */
  isNew?: boolean;
  /** The words speak of money, and wait for an answer. */
  isGold?: boolean;
  onPress?(): void;
};

/** What somebody has said last: a conversation, a notice, a list of messages. */
export const MessageRow = ({
  picture,
  title,
  label,
  text,
  time,
  count = 0,
  isNew = count > 0,
  isGold = false,
  onPress,
}: Props) => (
  <Press style={styles.row} pressedStyle={styles.pressed} onPress={onPress}>
    <View>
      {picture}
      {isNew && <Badge count={count || undefined} label={`${count} 条未读`} />}
    </View>
    <View style={styles.texts}>
      <View style={styles.line}>
        {label !== undefined && (
          <AdaptorText style={[styles.label, {color: colours.accentStrong, borderColor: colours.accentStrong}]}>
            {label}
          </AdaptorText>
        )}
        <AdaptorText numberOfLines={3} style={[styles.title, isNew && styles.unread]}>
          {title}
        </AdaptorText>
        {time !== undefined && <AdaptorText style={styles.time}>{time}</AdaptorText>}
      </View>
      <AdaptorText numberOfLines={1} style={[styles.text, isGold && styles.gold]}>
        {text}
      </AdaptorText>
    </View>
  </Press>
);

/**
 * `line` aligns at the top, so that label and time stay beside the first line of a title that
 * wraps. The label is 18 high with its borders; 2 further down, its middle lies at 11, half of the
 * title's `lineHeight` of 22.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 80,
    paddingHorizontal: space.padding,
    paddingVertical: 12,
    backgroundColor: colours.card,
  },
  pressed: {backgroundColor: colours.ground},
  texts: {flex: 1, gap: 4},
  line: {flexDirection: 'row', alignItems: 'flex-start', gap: 6},
  label: {
    flexShrink: 0,
    marginTop: 2,
    fontSize: type.caption,
    lineHeight: 16,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 4,
  },
  title: {flex: 1, fontSize: type.body, lineHeight: 22, color: colours.ink},
  unread: {fontWeight: '600'},
  time: {flexShrink: 0, fontSize: type.side, lineHeight: 22, color: colours.faint},
  text: {fontSize: type.text, lineHeight: 21, color: colours.soft},
  gold: {color: colours.gold},
});
