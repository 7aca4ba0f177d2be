/*
 * Draws the row of tools under a chart: the plum-blossom switch, the help mode where it is
 * enabled, and the dictionary. The switch and the charts don't know each other; they talk through
 * the events in `mhEvents`. A first press fetches the set and sends it out, and later presses send
 * just whether to show it.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Flower from 'lucide-react-native/icons/flower-2';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import {observer} from 'mobx-react-lite';
import {type ComponentType, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {MhGuaxiang} from '../../almanac/liuyao/index.ts';
import {LUN_GUA_MODE, LyDictionarySearchVm, lyGuaXiangHelpVm, PaiPanService} from '../charts/index.ts';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {AutoLockButton} from '../kit/AutoLockButton.tsx';
import {Sign} from '../kit/Sign.tsx';
import {t} from '../shell/I18n.ts';
import {emitter} from '../shell/ListenerManager.ts';
import {colours, type} from '../skins/look.ts';
import {type Guaxiang, mhEvents} from './guaxiang/LyGuaxiangVm.ts';

type Props = {guaxiang: Guaxiang; paipanId: number};

/** Other ways to look at a chart. */
export const ChartTools = observer(function ChartTools(props: Props) {
  const {general, help} = LUN_GUA_MODE;
  // In help mode the plum-blossom button is unmounted. Its cleanup hides the set, and when the
  // button returns it has none and fetches again.
  const isHelp = lyGuaXiangHelpVm.isHelp();
  // Asks for the user's groups after each login.
  const isEnable = lyGuaXiangHelpVm.isEnable;
  useEffect(() => void lyGuaXiangHelpVm.isEnableFun(), [isEnable]);
  return (
    <View style={styles.tools}>
      {!isHelp && <SwitchGuaxiangButton {...props} />}
      {isEnable && (
        <Tool
          icon={Lightbulb}
          text={isHelp ? '常规模式' : '辅助模式'}
          isOn={isHelp}
          onPress={() => lyGuaXiangHelpVm.setLunGuaMode(isHelp ? general : help)}
        />
      )}
      <Tool icon={BookOpen} text="六爻词典" onPress={() => LyDictionarySearchVm.goDictionary()} />
    </View>
  );
});

/** Goes back and forth between the chart and its plum-blossom set, which is fetched once. */
function SwitchGuaxiangButton({guaxiang, paipanId}: Props) {
  const [set, setSet] = useState<MhGuaxiang>();
  // Follows the event, not the press, so the button also turns on when the set is shown from
  // elsewhere.
  const [isShown, show] = useState(false);
  useEffect(() => {
    const heard = [
      emitter.addListener(mhEvents.button, (next: MhGuaxiang) => setSet(next)),
      emitter.addListener(mhEvents.show, (next: boolean) => show(next)),
    ];
    return () => {
      for (const subscription of heard) subscription.remove();
      // A chart that stays open beneath must not keep a set that it has no button for.
      emitter.emit(mhEvents.show, false);
    };
  }, []);
  // Without a set there is nothing to toggle, so the press fetches one, which shows itself on
  // arrival. From then on it sends the opposite of the current state.
  const press = () => (set ? void emitter.emit(mhEvents.show, !isShown) : void getMhGuaxiang(guaxiang, paipanId));
  return (
    <Tool
      icon={Flower}
      text={t(`bus.reply.resultPage.${isShown ? 'lyGuaxiang' : 'mhGuaxiang'}`)}
      isOn={isShown}
      onPress={press}
    />
  );
}

/** Fetches the plum-blossom set of a chart and hands it to every chart on the screen. */
export async function getMhGuaxiang(guaxiang: Guaxiang, paipanId: number) {
  try {
    // Renamed because a `guaxiang` declared here would hide the parameter that the same line
    // passes on.
    const {guaxiang: set} = await PaiPanService.getMhGuaxiang(guaxiang, paipanId);
    // The set goes out before the order to show it, so that charts have something to show. The
    // button gets it last. If the request fails, none of the three is sent, and the next press
    // tries again.
    emitter.emit(mhEvents.set, set);
    emitter.emit(mhEvents.show, true);
    emitter.emit(mhEvents.button, set);
  } catch {
    // The request has said why.
  }
}

type ToolProps = {icon: ComponentType<any>; text: string; isOn?: boolean; onPress(): void};

/**
 * `isOn` changes the colour alone; the caller picks the text.
 */
function Tool({icon, text, isOn = false, onPress}: ToolProps) {
  const color = isOn ? colours.accent : colours.soft;
  return (
    <AutoLockButton delayTime={400} style={styles.tool} onPress={onPress}>
      <Sign icon={icon} size={16} color={color} />
      <AdaptorText numberOfLines={1} style={[styles.text, {color}]}>
        {text}
      </AdaptorText>
    </AutoLockButton>
  );
}

/**
 * The bottom margin of -10 takes back what the top margin adds.
 */
const styles = StyleSheet.create({
  tools: {
    flexDirection: 'row',
    marginTop: 10,
    marginBottom: -10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  tool: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 5},
  text: {fontSize: type.side - 1, flexShrink: 1},
});
