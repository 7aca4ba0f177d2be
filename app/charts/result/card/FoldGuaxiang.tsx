import ChevronDown from 'lucide-react-native/icons/chevron-down';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {Animated, ScrollView, StyleSheet, View} from 'react-native';
import {isLyPaiPan, type PaiPanPage, RUNNING} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Reachable} from '../../../ground/kit/overlays/Reachable.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {evenLines, wholeParts, wholeWords} from '../../../ground/kit/webStyle.ts';
import {useScreen} from '../../../ground/shell/screen.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {MiniGua} from '../guaxiang/MiniGua.tsx';
import {ChartBody} from './ChartBody.tsx';
import {FoldGuaxiangAction} from './foldGuaxiangAction.ts';
import {Reward} from './Reward.tsx';
import {summaryOf} from './summaryOf.ts';

type Props = {
  data: PaiPanPage;
  /** The most that the unfolded chart may take, where a part of the screen is taken already. */
  room?: number;
  /** In place of the chart alone. */
  children?: ReactNode;
  /** The question stands nowhere else on the page. */
  isHead?: boolean;
  /** False for those who can't earn it. */
  reward?: boolean;
  /** What its asker wants to know before all else, in place of the hexagrams' names and the reward. */
  note?: string;
  /** Keeps the card's action, for owners that need the chart unfolded. */
  action?: FoldGuaxiangAction;
};

/** The part of the screen that the unfolded chart may take: what people say about it stays in sight. */
const HIGHEST = 0.62;
/** The chart's height, until it is known. */
const UNMEASURED = 400;
/** In lines. */
const LONGEST_HEAD = 3;

/**
 * A chart above what people say about it: two small hexagrams, the question and a line of notes. A press unfolds the whole of
 * it in the same place.
 */
export const FoldGuaxiang = observer(function FoldGuaxiang({data, ...props}: Props) {
  const [action] = useState(() => props.action ?? new FoldGuaxiangAction());
  const [full, setFull] = useState(UNMEASURED);
  const room = Math.min(useScreen().height * HIGHEST, props.room ?? Infinity);
  useEffect(() => action.firstShow(), [action]);
  const {paipan, guaxiang} = data;
  const {isHead = false, reward = true, note} = props;
  const isRunning = reward && paipan.offerState === RUNNING;
  /** What the asker says goes before the hexagrams; they know it themselves. */
  const told = !paipan.isOwner && paipan.myDescribe;
  const lines = isHead ? LONGEST_HEAD : 1;
  const {showGuaxiang, showAnimTop, showAnim1, showAnim2} = action;
  const pull = Animated.multiply(Animated.subtract(showAnimTop, showAnim1), 4);
  const turn = showAnim2.interpolate({inputRange: [0, 1], outputRange: ['0deg', '180deg']});
  return (
    <View style={styles.card}>
      <Press aria-expanded={showGuaxiang} style={styles.summary} onPress={action._showorhideItems}>
        {isLyPaiPan(paipan.paiPanTypeId) && <MiniGua guaxiang={guaxiang} />}
        <View style={styles.texts}>
          <AdaptorText
            byPeople={!!paipan.desc}
            numberOfLines={showGuaxiang ? undefined : lines}
            style={[styles.question, wholeParts(paipan.desc)]}
          >
            {paipan.desc || paipan.type1Name}
          </AdaptorText>
          {/* The chart below says it again. */}
          {!showGuaxiang &&
            (told ? (
              <AdaptorText byPeople numberOfLines={1} style={styles.notes}>
                {told}
              </AdaptorText>
            ) : (
              <AdaptorText numberOfLines={3} style={[styles.notes, wholeWords]}>
                {note ?? summaryOf(data, isRunning)}
              </AdaptorText>
            ))}
        </View>
        {reward && (showGuaxiang || isRunning) && <Reward paipan={paipan} />}
        <Animated.View style={{transform: [{translateY: pull}, {rotate: turn}]}}>
          <Sign icon={ChevronDown} color={colours.soft} />
        </Animated.View>
      </Press>
      <Animated.View
        aria-hidden={!showGuaxiang}
        style={[styles.body, {height: Animated.multiply(showAnim2, Math.min(full, room)), opacity: showAnim2}]}
      >
        <ScrollView tabIndex={showGuaxiang ? undefined : -1}>
          <Reachable reachable={showGuaxiang}>
            <View style={styles.chart} onLayout={({nativeEvent}) => setFull(nativeEvent.layout.height)}>
              {props.children ?? <ChartBody data={data} />}
            </View>
          </Reachable>
        </ScrollView>
      </Animated.View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    backgroundColor: colours.card,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  summary: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: space.padding,
    paddingVertical: 8,
  },
  texts: {flex: 1},
  question: {fontSize: type.text, lineHeight: 24, fontWeight: '600', color: colours.ink, ...evenLines},
  notes: {fontSize: type.side, lineHeight: 20, color: colours.soft, ...evenLines},
  body: {overflow: 'hidden'},
  chart: {paddingTop: 8, paddingHorizontal: space.padding, paddingBottom: space.padding},
});
