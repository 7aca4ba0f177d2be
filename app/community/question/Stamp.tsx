import {useEffect, useRef, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {move} from '../../ground/kit/move.ts';
import {readable, t} from '../../ground/shell/I18n.ts';
import {currentLocale} from '../../ground/shell/languages/locale.ts';
import {adapterSize} from '../../ground/shell/scaling.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FeedbackEvaluation} from './evaluations.ts';

const SIDE = 48;

/** How the asker has judged an answer, as if stamped on it. */
export function Stamp({evaluation, isDivine = false}: {evaluation: number; isDivine?: boolean}) {
  const [pressed] = useState(() => new Animated.Value(1));
  const before = useRef(evaluation);
  useEffect(() => {
    // One that was there already stays still.
    if (evaluation > before.current) {
      pressed.setValue(0);
      move(pressed, 1, {duration: 150});
    }
    before.current = evaluation;
  }, [evaluation, pressed]);
  if (evaluation <= FeedbackEvaluation.ORDINARY) return null;
  const text = t(isDivine ? 'bus.question.divine' : `bus.question.judgement.${evaluation}`);
  const color = evaluation === FeedbackEvaluation.ACCURATE ? colours.accentStrong : colours.soft;
  // It grows with what is cut in it.
  const side = Math.round((SIDE * adapterSize(type.caption)) / type.caption);
  return (
    <View role="img" aria-label={readable(`${t('bus.question.judged')}${text}`, true)} style={styles.stamp}>
      <Animated.View
        style={[
          styles.ring,
          {width: side, height: side, borderColor: color, opacity: pressed},
          {transform: [{rotate: '-12deg'}, {scale: pressed.interpolate({inputRange: [0, 1], outputRange: [2.5, 1]})}]},
        ]}
      >
        {/* Three signs fill it to its edge. */}
        <View style={[styles.inner, text.length < 3 && [styles.second, {borderColor: color}]]}>
          {/* A seal is cut in Chinese, as its reader writes it. Others read below it what it says. */}
          <AdaptorText byPeople style={[text.length > 1 ? styles.small : styles.large, {color}]}>
            {text}
          </AdaptorText>
        </View>
      </Animated.View>
      {!currentLocale().startsWith('zh') && <AdaptorText style={styles.said}>{text}</AdaptorText>}
    </View>
  );
}

const styles = StyleSheet.create({
  stamp: {alignItems: 'center'},
  ring: {padding: 2, borderRadius: SIDE, borderWidth: 2},
  inner: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  second: {borderRadius: SIDE, borderWidth: 1},
  large: {fontSize: type.title, fontWeight: '600'},
  small: {fontSize: type.caption, fontWeight: '600'},
  said: {fontSize: type.caption, lineHeight: 15, color: colours.soft},
});
