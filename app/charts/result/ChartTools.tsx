/*
 * Draws a fold with the stars of a chart and a row of tools. Whether it is open is kept in
 * `toolsStore`, outside the component. The tool for the plum-blossom set doesn't draw the set
 * itself: it fetches it and sends it out through `emitter` with the id of the chart, and its own
 * state follows the same events.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Camera from 'lucide-react-native/icons/camera';
import Copy from 'lucide-react-native/icons/copy';
import Flower from 'lucide-react-native/icons/flower-2';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import {observer} from 'mobx-react-lite';
import {type ComponentType, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {MhGuaxiang} from '../../../almanac/liuyao/index.ts';
import {LUN_GUA_MODE, LyDictionarySearchVm, chartHelp, PaiPanService} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {AutoLockButton} from '../../ground/kit/AutoLockButton.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {capture} from '../../ground/platform/snapshot';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {type Guaxiang, isSameChart, mhEvents} from './guaxiang/LyGuaxiangVm.ts';
import {Shensha} from './guaxiang/Shensha.tsx';
import {toolsStore} from './toolsStore.ts';

type Props = {guaxiang: Guaxiang; paipanId: number};
type ToolsProps = Props & {copyPaiPanInfo(): void; snapShotAndShare(): Promise<void>};

/** The stars of a chart, and other ways to look at it, for those who want them. */
export const ChartTools = observer(function ChartTools(props: ToolsProps) {
  // Closing the fold unmounts the tools. The clean-up of SwitchGuaxiangButton then sends `show`
  // with false, so a chart that showed its plum-blossom set goes back to its lines.
  const {isOpen} = toolsStore;
  // A chart may come without stars; the empty list then leaves out their block but keeps the
  // tools.
  const {shensha = []} = props.guaxiang;
  return (
    <>
      <Press aria-expanded={isOpen} style={styles.switch} onPress={() => toolsStore.toggle()}>
        <AdaptorText style={styles.switchText}>神煞与工具</AdaptorText>
        <Sign icon={isOpen ? ChevronUp : ChevronDown} size={16} color={colours.soft} />
      </Press>
      {isOpen && (
        <>
          {shensha.length > 0 && <Shensha shensha={shensha} isOpen />}
          <Tools {...props} />
        </>
      )}
    </>
  );
});

const Tools = observer(function Tools({copyPaiPanInfo, snapShotAndShare, ...props}: ToolsProps) {
  const {general, help} = LUN_GUA_MODE;
  // In the help mode the switch to the plum-blossom set isn't drawn, so entering that mode while
  // the set is shown also turns the chart back.
  const isHelp = chartHelp.isHelp();
  const isEnable = chartHelp.isEnable;
  const userId = currentLogin.userId();
  // Each user has groups of their own, and a guest has none to ask for.
  useEffect(() => void chartHelp.isEnableFun(), [isEnable, userId]);
  return (
    <View style={styles.tools}>
      {!isHelp && <SwitchGuaxiangButton {...props} />}
      {isEnable && (
        <Tool
          icon={Lightbulb}
          text={isHelp ? '常规模式' : '辅助模式'}
          isOn={isHelp}
          onPress={() => chartHelp.setLunGuaMode(isHelp ? general : help)}
        />
      )}
      <Tool icon={Copy} text="复制" onPress={copyPaiPanInfo} />
      {capture && <Tool icon={Camera} text="截图" onPress={() => void snapShotAndShare()} />}
      <Tool icon={BookOpen} text="六爻词典" onPress={() => LyDictionarySearchVm.goDictionary()} />
    </View>
  );
});

/** Goes back and forth between the chart and its plum-blossom set, which is fetched once. */
function SwitchGuaxiangButton({guaxiang, paipanId}: Props) {
  // Kept while the button is mounted, so going back and forth asks the server once. After the fold
  // was closed and opened again, the set is fetched anew.
  const [set, setSet] = useState<MhGuaxiang>();
  const [isShown, show] = useState(false);
  useEffect(() => {
    // The button hears its own events too, and this is the only place where `isShown` changes. The
    // id is compared first, since events of other charts pass through the same emitter.
    const heard = emitter.addListener(
      mhEvents.show,
      (next: boolean, id?: number) => isSameChart(id, paipanId) && show(next),
    );
    // The listener goes first, so the last event no longer reaches this button. `paipanId` is
    // still the one for which the effect ran, so the chart being left is the one that is told.
    return () => {
      heard.remove();
      // An unsaved chart has no id yet: another one must not keep its set.
      emitter.emit(mhEvents.show, false, paipanId);
    };
  }, [paipanId]);
  const press = async () => {
    // Only sends the event; the listener above then sets `isShown` to false.
    if (isShown) return void emitter.emit(mhEvents.show, false, paipanId);
    const own = set ?? (await getMhGuaxiang(guaxiang, paipanId));
    // After a failed request nothing is stored or sent: the chart stays as it is, and the next
    // press asks again.
    if (!own) return;
    setSet(own);
    // Once more: another chart's set may have taken its place.
    emitter.emit(mhEvents.set, own, paipanId);
    // Sent after the set itself, so that whoever shows it has it by then.
    emitter.emit(mhEvents.show, true, paipanId);
    emitter.emit(mhEvents.button, own, paipanId);
  };
  return (
    <Tool
      icon={Flower}
      text={t(`bus.reply.resultPage.${isShown ? 'lyGuaxiang' : 'mhGuaxiang'}`)}
      isOn={isShown}
      onPress={press}
    />
  );
}

/** Nothing when the set can't be had; the request has said why. */
const getMhGuaxiang = (guaxiang: Guaxiang, paipanId: number) =>
  PaiPanService.getMhGuaxiang(guaxiang, paipanId).then(
    answer => answer.guaxiang,
    () => undefined,
  );

type ToolProps = {icon: ComponentType<any>; text: string; isOn?: boolean; onPress(): void};

/**
 * One colour for both the picture and the text, so a tool that is on stands out as a whole.
 */
function Tool({icon, text, isOn = false, onPress}: ToolProps) {
  const color = isOn ? colours.accentStrong : colours.soft;
  return (
    <AutoLockButton delayTime={400} style={styles.tool} onPress={onPress}>
      <Sign icon={icon} size={18} color={color} />
      <AdaptorText numberOfLines={1} style={[styles.text, {color}]}>
        {text}
      </AdaptorText>
    </AutoLockButton>
  );
}

/**
 * Each tool has `flex: 1`, so the row is shared out evenly however many of them are drawn.
 */
const styles = StyleSheet.create({
  switch: {flexDirection: 'row', alignItems: 'center', gap: 2},
  switchText: {fontSize: type.side, color: colours.soft},
  tools: {
    flexDirection: 'row',
    marginTop: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  tool: {flex: 1, minHeight: 54, alignItems: 'center', gap: 3},
  text: {fontSize: type.caption},
});
