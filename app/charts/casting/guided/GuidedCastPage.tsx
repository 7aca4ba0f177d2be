/*
 * Leads one question through three scenes: a quiet moment, the tosses, and the hexagram. The state
 * lives in a GuidedCast, and the observers here redraw as it changes. Presses on the button or on
 * the coins both go to the cast; when the last line is there, a timer starts the reckoning, which
 * also moves on to the last scene. From there the chart is saved or opened in detail, and this
 * page closes itself if the same chart is saved elsewhere.
 */
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Yaogua} from '../coins/Yaogua.tsx';
import {LANDING} from '../coins/Flight.ts';
import {LINES, qiguaMap, lineName} from '../methods/tosses.ts';
import {qiguaEntity} from '../QiguaEntity.ts';
import {mayNeedHelp} from '../../../../almanac/liuyao/asked/cardFor.ts';
import {HEXAGRAM_TEXTS} from '../../../../almanac/liuyao/hexagramTexts.ts';
import {CHART_SAVED, MovingSign, PaiPanService, useEntryEnds, Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Buttons} from '../../../ground/kit/Buttons.tsx';
import {emitter} from '../../../ground/platform/emitter.ts';
import {confirm} from '../../../ground/kit/Confirm.tsx';
import {Arriving} from '../../../ground/kit/motion/Arriving';
import {Page} from '../../../ground/kit/Page.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {FailedState, LoadingState} from '../../../ground/kit/States.tsx';
import {loadTexts} from '../../../ground/shell/languages/phrases.ts';
import {getNavigation, type Page as Host} from '../../../ground/shell/navigation.ts';
import {gotoCheck} from '../../../ground/shell/powers.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {GuidedCast} from './GuidedCast.ts';

/**
 * With their margins the three coins take 3 × (88 + 18) = 318 across.
 */
const COINS = {width: 88, margin: 18};
/** Milliseconds in which the sixth line is looked at. */
const LOOK = 1600;

/** One question, from a quiet moment over six tosses to its hexagram. */
export const GuidedCastPage = observer(function GuidedCastPage(that: Host) {
  const entity = qiguaEntity(getNavigation().getPageData(that));
  // Made once, so the tosses outlive every redraw. The cast keeps the entity of the first render.
  const [cast] = useState(() => new GuidedCast(entity));
  const {scene, isDone, answer} = cast;
  useEntryEnds(!!answer);
  // They are here before the sixth toss.
  useEffect(() => void loadTexts('classics'), []);
  // The last line counts from the press that stops the coins, so the wait has to include their
  // fall: 560 + 1600 = 2160 ms. Leaving earlier clears the timer, and nothing is cast.
  useEffect(() => {
    if (!isDone) return;
    const timer = setTimeout(() => void cast.cast(), LANDING + LOOK);
    return () => clearTimeout(timer);
  }, [cast, isDone]);
  useEffect(() => {
    // Whoever has saved it on its own page doesn't come back to one that looks unsaved.
    const saving = emitter.addListener(CHART_SAVED, ({input, theTime}) => {
      // Input and time must both agree, since the same input at another time is another cast.
      if (input === answer?.paipan.input && theTime === answer.paipan.theTime) getNavigation().closePage(that);
    });
    // Listens anew when the answer arrives; the handler would otherwise go on comparing with the
    // undefined one of the first render.
    return () => saving.remove();
  }, [answer, that]);
  // Only finished tosses count: with the first coins still spinning there is nothing to lose, and
  // no question is asked. The tosses stay after the cast, so the formed scene asks too.
  const leave = () => {
    if (!cast.tosses.length) return false;
    void confirm({
      title: '离开起卦？',
      content: scene === 'formed' ? '这一卦还没有保存。' : '已经摇出的爻不会保留。',
      action: '离开',
    }).then(goes => goes && getNavigation().closePage(that));
    // Answered at once, while the question is still open; the page is closed later, if the user
    // agrees.
    return true;
  };
  // The formed scene has no buttons until there is an answer, so none show while it loads or after
  // a failure. After two tosses the label at rest names the third.
  const foot = {
    quiet: <Button onPress={cast.begin}>准备好了</Button>,
    toss: (
      <Button disabled={isDone} onPress={cast.press}>
        {isDone ? '六爻已成' : cast.coins.yaoCoin ? '停' : `第 ${cast.tosses.length + 1} 次摇卦`}
      </Button>
    ),
    formed: cast.answer && <FormedFoot cast={cast} that={that} />,
  }[scene];
  return (
    <Page title={entity.type1Name || '起卦'} name="新硬币起卦" onBack={leave} footer={foot}>
      <View style={styles.stage}>
        {scene === 'quiet' && (
          <Scene>
            {entity.desc !== '' && <AdaptorText style={styles.question}>{entity.desc}</AdaptorText>}
            <AdaptorText style={styles.words}>{'闭上眼，慢慢呼吸三次。\n心里只想着这一件事。'}</AdaptorText>
          </Scene>
        )}
        {scene === 'toss' && <Tossing cast={cast} />}
        {scene === 'formed' && <Formed cast={cast} />}
      </View>
    </Page>
  );
});

/**
 * Each scene has its own place in the page, so a change of scene mounts a new one and the fade
 * starts from the beginning.
 */
const Scene = ({children}: {children: ReactNode}) => (
  <Arriving leaving={false} by="fade" duration={900} style={styles.scene}>
    {children}
  </Arriving>
);

/**
 * Rows run from the highest place down to 0, so the hexagram grows from the bottom up. Empty rows
 * keep their height, and nothing shifts when a line appears. The line comes with the press that
 * stops the coins, without waiting for them to land.
 */
const Tossing = observer(function Tossing({cast}: {cast: GuidedCast}) {
  const {lines} = cast;
  return (
    <Scene>
      <Press aria-label="铜钱" reach={0} style={styles.coins} onPress={cast.press}>
        <Yaogua action={cast.coins} imgStyle={COINS} isShowAttention={false} />
      </Press>
      <View style={styles.lines}>
        {Array.from({length: LINES}, (_, row) => LINES - 1 - row).map(place => {
          // Found by its place and not by its position in the list, so the order of lines doesn't
          // matter here. A place not yet tossed finds nothing.
          const line = lines.find(({index}) => index === place);
          return (
            <View key={place} style={styles.line}>
              {line && (
                <Arriving leaving={false} by="fade" duration={700} style={styles.drawn}>
                  <AdaptorText style={styles.name}>{lineName(place)}</AdaptorText>
                  <Yao yang={qiguaMap[line.value].isYang} width={120} height={12} />
                  <View style={styles.kind}>
                    <AdaptorText style={styles.kindName}>{qiguaMap[line.value].name}</AdaptorText>
                    <View aria-hidden>
                      {qiguaMap[line.value].moves && <MovingSign yang={qiguaMap[line.value].isYang} size={11} />}
                    </View>
                  </View>
                </Arriving>
              )}
            </View>
          );
        })}
      </View>
    </Scene>
  );
});

/**
 * A retry calls the same cast again, which clears the failure first, so the page goes back to
 * loading. Failure must be looked at before the answer, because a failed cast leaves that
 * undefined as well.
 */
const Formed = observer(function Formed({cast}: {cast: GuidedCast}) {
  const {answer, isFailed} = cast;
  if (isFailed) return <FailedState text="卦还没有排出来，六次摇卦都还在" onPress={cast.cast} />;
  if (!answer) return <LoadingState text="正在成卦" />;
  const {zhugua, biangua} = answer.guaxiang;
  // One moving line is enough to show the changed hexagram after the arrow; without any, the main
  // name stands alone.
  const moves = zhugua.yaos.some(({fadong}) => fadong === 1);
  // Takes the first pair of the texts. A name without an entry gives two empty strings, so the
  // figure and its name still show.
  const [[oracle, meaning]] = HEXAGRAM_TEXTS[zhugua.name] ?? [['', '']];
  return (
    <Scene>
      <View style={styles.figure}>
        {zhugua.yaos.map(({yingyang, fadong}, index) => (
          <Yao
            key={index}
            yang={yingyang === 1}
            width={132}
            height={14}
            color={fadong === 1 ? colours.red : undefined}
          />
        ))}
      </View>
      <AdaptorText style={styles.hexagram}>{moves ? `${zhugua.name} → ${biangua.name}` : zhugua.name}</AdaptorText>
      <AdaptorText style={styles.oracle}>{oracle}</AdaptorText>
      <AdaptorText style={styles.words}>{meaning}</AdaptorText>
    </Scene>
  );
});

/**
 * Shown only once the answer is there, which is what the non-null assertions rely on.
 */
function FormedFoot({cast, that}: {cast: GuidedCast; that: Host}) {
  // Without an id the page stays as it is, and the user can press again. When help isn't needed,
  // or the chart can't be had, the success page follows with the id alone.
  const save = async () => {
    const paiPanId = await cast.save();
    if (!paiPanId) return;
    // Whoever may need help is asked below the chart, before masters are offered.
    const chart = mayNeedHelp(cast.answer!.paipan) ? await PaiPanService.getPaiPanData(paiPanId, true) : undefined;
    // Nobody comes back to a chart that looks unsaved.
    if (chart) getNavigation().replacePage('publicResultPage', chart, that);
    else getNavigation().replacePage('savePaiPanSuccess', {paiPanId}, that);
  };
  return (
    <Buttons>
      <Button kind="soft" onPress={save}>
        保存
      </Button>
      <Button onPress={() => gotoCheck('publicResultPage', undefined, cast.answer!)}>看详细卦象</Button>
    </Buttons>
  );
}

/**
 * A row and the line drawn in it share the height of 34; change both together, or the lines no
 * longer fit their places.
 */
const styles = StyleSheet.create({
  stage: {flexGrow: 1, margin: space.margin, borderRadius: space.radius, backgroundColor: colours.card},
  scene: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 18, padding: 24},
  question: {fontSize: type.greeting, lineHeight: 36, fontWeight: '600', textAlign: 'center', color: colours.ink},
  words: {fontSize: type.text, lineHeight: 26, textAlign: 'center', color: colours.soft},
  coins: {paddingVertical: 24},
  lines: {alignSelf: 'stretch', gap: 4},
  line: {height: 34},
  drawn: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 14, height: 34},
  kind: {flexDirection: 'row', alignItems: 'center', gap: 6, flex: 1},
  kindName: {fontSize: type.side, color: colours.soft},
  name: {flex: 1, fontSize: type.side, textAlign: 'right', color: colours.soft},
  figure: {gap: 9},
  hexagram: {fontSize: type.greeting, lineHeight: 34, fontWeight: '600', textAlign: 'center', color: colours.ink},
  oracle: {fontSize: type.body, lineHeight: 26, textAlign: 'center', color: colours.ink},
});
