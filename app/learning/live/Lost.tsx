/*
 * Covers the stage with a notice while the picture is gone, in one of two readings that hang on
 * `until` alone. A non-zero `until` is a deadline in milliseconds, and the ring and the seconds in
 * the text both run down from the same `left`. With zero no time is promised: the ring stays empty
 * and the text speaks of connecting again.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import Svg, {Circle} from 'react-native-svg';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {now} from '../../ground/shell/clock.ts';

const MINUTE = 60_000;
const SIDE = 96;
/**
 * With a stroke of 3 the ring reaches 46.5 from the centre, inside the 48 that SIDE leaves, so its
 * edge is not cut.
 */
const RADIUS = 45;
/**
 * The length of the whole ring, about 282.7. As the dash length it makes one dash that covers the
 * circle once.
 */
const ROUND = 2 * Math.PI * RADIUS;

type Props = {
  /** Until when the anchor is waited for; without it the viewer's own network has gone. */
  until: number;
  user: {nickName: string; avatar: string};
};

/** Stands in place of a picture that has stopped. */
export const Lost = observer(function Lost({until, user}: Props) {
  // Clamped so that a deadline that has passed reads 0 seconds. With 15 000 ms left the dash is
  // shifted by 282.7 × 0.75, about 212, and a quarter of the ring stays drawn.
  const left = Math.max(0, until - now('second'));
  return (
    <View style={styles.lost}>
      <View style={styles.ring}>
        <Svg width={SIDE} height={SIDE} style={StyleSheet.absoluteFill}>
          <Circle cx={SIDE / 2} cy={SIDE / 2} r={RADIUS} stroke={colours.veilLine} strokeWidth={3} fill="none" />
          <Circle
            cx={SIDE / 2}
            cy={SIDE / 2}
            r={RADIUS}
            stroke={colours.onVeil}
            strokeWidth={3}
            fill="none"
            strokeDasharray={`${ROUND}`}
            strokeDashoffset={ROUND * (1 - left / MINUTE)}
            transform={`rotate(-90 ${SIDE / 2} ${SIDE / 2})`}
          />
        </Svg>
        <Avatar source={{uri: user.avatar}} name={user.nickName} size={76} />
      </View>
      <AdaptorText role="status" style={styles.title}>
        {until ? '大师的网络断开了' : '您的网络断开了'}
      </AdaptorText>
      <AdaptorText style={styles.text}>
        {until ? `正在等待恢复，还有 ${Math.ceil(left / 1000)} 秒` : '正在重新连接…'}
      </AdaptorText>
    </View>
  );
});

const styles = StyleSheet.create({
  lost: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingBottom: 160,
    backgroundColor: colours.stage,
  },
  ring: {width: SIDE, height: SIDE, alignItems: 'center', justifyContent: 'center', marginBottom: 12},
  title: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.onVeil},
  text: {fontSize: type.text, lineHeight: 22, color: colours.onVeilSoft, fontVariant: ['tabular-nums']},
});
