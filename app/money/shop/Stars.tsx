/*
 * Draws a grade as a row of five stars, either to look at or to choose from. Whether onChange is
 * given decides: without it the row is a single image with a spoken label, with it each star
 * becomes a radio button that reports its number. The component keeps no grade itself, so the
 * caller has to pass the new one back in.
 */
import Star from 'lucide-react-native/icons/star';
import {StyleSheet, View} from 'react-native';
import {Press} from '../../ground/kit/Press.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours} from '../../ground/skins/look.ts';

const GRADES = [1, 2, 3, 4, 5];

type Props = {
  /** 0 where none is given yet. */
  grade: number;
  size?: number;
  /** Lets the user give them. */
  onChange?(grade: number): void;
};

/** One to five stars. */
export const Stars = ({grade, size = 14, onChange}: Props) => {
  const star = (each: number) => {
    // Only whole stars are drawn, so the grade is rounded: 4.4 fills four, 4.5 fills five. The
    // label for an image still tells the exact number.
    const isOn = each <= Math.round(grade);
    return (
      <Star
        aria-hidden
        size={size}
        color={isOn ? colours.gold : colours.outline}
        fill={isOn ? colours.gold : 'none'}
        strokeWidth={1.6}
      />
    );
  };
  if (!onChange)
    return (
      <View role="img" aria-label={readable(`${grade} 星`, true)} style={styles.stars}>
        {GRADES.map(each => (
          <View key={each}>{star(each)}</View>
        ))}
      </View>
    );
  return (
    <View role="radiogroup" aria-label={readable('评分', true)} style={styles.stars}>
      {GRADES.map(each => (
        <Press
          key={each}
          role="radio"
          aria-label={`${each} 星`}
          aria-checked={each === grade}
          style={styles.choice}
          onPress={() => onChange(each)}
        >
          {star(each)}
        </Press>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  stars: {flexDirection: 'row', gap: 2},
  choice: {alignItems: 'center'},
});
