/*
 * Draws the values of some days as a line and tells which day a finger is on. Values come latest
 * first, so x runs from right to left while y is scaled to a round ceiling. The view measures its
 * width first, and nothing is drawn before that. Touches go through one lasting Finger, which
 * turns them into an index for onMark; the mark itself belongs to the caller and comes back as at.
 */
import {useEffect, useState} from 'react';
import {PanResponder, StyleSheet, View} from 'react-native';
import Svg, {Circle, Line, Path} from 'react-native-svg';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {draggable} from '../../ground/kit/webStyle.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * Values and days go together by index, and at points into both. At least one day is needed, for
 * the ends of the line are read without a check.
 */
type Props = {
  /** The latest first, as the list below the curve has them. */
  values: readonly number[];
  days: readonly string[];
  at: number;
  onMark(index: number): void;
};

const HEIGHT = 120;
/**
 * Room for the scale, whose labels are 30 wide and end 6 before the lines.
 */
const LEFT = 36;
/**
 * Keeps the circles at today's end, of radius 5 at most, from being cut off.
 */
const RIGHT = 10;
const TOP = 8;

/** The next round number, which four lines divide well. */
function ceilingOf(most: number) {
  // The 4 keeps the logarithm away from zero and the unit at 1 or more. For 130 the unit is 100,
  // and 100 and 120 are too small, so the ceiling is 200. The step 10 fits whenever the others
  // don't. Without any plays the ceiling is 1, so y doesn't divide by zero.
  const unit = 10 ** Math.floor(Math.log10(Math.max(4, most)));
  return [1, 1.2, 2, 4, 8, 10].map(step => step * unit).find(ceiling => ceiling >= most)!;
}

/**
 * Keeps one PanResponder through all drawings, so that a gesture isn't broken off when marking a
 * day draws the curve again. What it calls is exchanged by tell.
 */
class Finger {
  private follow = (_place: number): unknown => undefined;

  tell(follow: (place: number) => unknown) {
    this.follow = follow;
  }

  /**
   * It takes a touch at once and refuses to give it up, or the list around it could scroll away
   * with the finger. Grant follows as well as move, so a mere tap marks a day.
   */
  readonly responder = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: ({nativeEvent}) => void this.follow(nativeEvent.locationX),
    onPanResponderMove: ({nativeEvent}) => void this.follow(nativeEvent.locationX),
  });
}

/** Days as a line that a finger follows. The last one is dotted, for it isn't over. */
export function Curve({values, days, at, onMark}: Props) {
  const [width, setWidth] = useState(0);
  const last = values.length - 1;
  const ceiling = ceilingOf(Math.max(...values));
  // With a single day there is nothing to divide, and the step of 0 also turns marking off.
  const step = last ? (width - LEFT - RIGHT) / last : 0;
  // With a width of 346 and 31 days the step is 10: today lies at 336 and the oldest day at 36,
  // which is LEFT.
  const x = (index: number) => width - RIGHT - index * step;
  // Screens count downwards, so 0 lies at 128 and the ceiling at 8.
  const y = (value: number) => TOP + HEIGHT * (1 - value / ceiling);
  const [finger] = useState(() => new Finger());
  // The reverse of x: in the example above a touch at 313 gives 2.3 and so index 2. It runs after
  // every drawing, without dependencies, so that the finger knows the latest width and onMark. The
  // index isn't held within the days here, so onMark has to cope with touches beyond the ends.
  useEffect(() => finger.tell(place => step && onMark(Math.round((width - RIGHT - place) / step))));
  const points = values.map((value, index) => `${x(index)} ${y(value)}`);
  // Today is left out, as its stretch is dotted. Two days thus give just the dotted piece, and a
  // solid line with its filled area needs three.
  const past = points.slice(1);
  const [today] = values;
  return (
    <View
      {...finger.responder.panHandlers}
      role="img"
      aria-label={readable('每天的变化，数字在下面', true)}
      style={[styles.curve, draggable]}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && (
        <>
          {/* Places of touches are told from the view below the finger, so nothing here takes them. */}
          <Svg pointerEvents="none" width={width} height={TOP + HEIGHT + 4}>
            {[0, 0.5, 1].map(part => (
              <Line
                key={part}
                x1={LEFT}
                x2={width - RIGHT}
                y1={y(ceiling * part)}
                y2={y(ceiling * part)}
                stroke={colours.hairline}
              />
            ))}
            {past.length > 1 && (
              <>
                <Path d={`M${x(1)} ${y(0)}L${past.join('L')}L${x(last)} ${y(0)}Z`} fill={colours.accentSoft} />
                <Path
                  d={`M${past.join('L')}`}
                  fill="none"
                  stroke={colours.accent}
                  strokeWidth={2}
                  strokeLinejoin="round"
                />
              </>
            )}
            {past.length > 0 && (
              <Path
                d={`M${points[0]}L${points[1]}`}
                fill="none"
                stroke={colours.accent}
                strokeWidth={2}
                strokeDasharray="2 4"
              />
            )}
            <Line x1={x(at)} x2={x(at)} y1={TOP} y2={TOP + HEIGHT} stroke={colours.accentStrong} />
            <Circle cx={x(0)} cy={y(today)} r={4} fill={colours.card} stroke={colours.accent} strokeWidth={2} />
            <Circle
              cx={x(at)}
              cy={y(values[at])}
              r={5}
              fill={colours.accentStrong}
              stroke={colours.card}
              strokeWidth={2}
            />
          </Svg>
          {[0, 0.5, 1].map(part => (
            <AdaptorText key={part} numberOfLines={1} style={[styles.scale, {top: y(ceiling * part) - 8}]}>
              {Math.round(ceiling * part * 10) / 10}
            </AdaptorText>
          ))}
          <View pointerEvents="none" style={styles.days}>
            <AdaptorText style={styles.day}>{days.at(-1)!.slice(5)}</AdaptorText>
            {last > 0 && <AdaptorText style={styles.day}>今天</AdaptorText>}
          </View>
        </>
      )}
    </View>
  );
}

/**
 * minHeight is that of the drawing, 132, and holds its room while the width is unknown. The
 * scale's line height of 16 belongs to the 8 taken off its top, which centres each label on its
 * line.
 */
const styles = StyleSheet.create({
  curve: {minHeight: TOP + HEIGHT + 4},
  scale: {
    position: 'absolute',
    left: 0,
    width: LEFT - 6,
    fontSize: type.caption,
    lineHeight: 16,
    textAlign: 'right',
    color: colours.faint,
    pointerEvents: 'none',
  },
  days: {flexDirection: 'row', justifyContent: 'space-between', marginLeft: LEFT, marginRight: 2},
  day: {fontSize: type.caption, lineHeight: 18, color: colours.faint},
});
