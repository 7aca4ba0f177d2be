/*
 * Turns speech into text where the keyboard would stand: one press starts the recogniser, another
 * ends it, and the words go to onResult. The recogniser reports to a single listener, which is
 * registered as long as the panel is mounted. Its events move `state`, and that chooses between
 * the volume bars and the start button. Failures and empty results both end in the `error` state,
 * with their text in `fault`.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Mic from 'lucide-react-native/icons/mic';
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {AutoLockButton} from '../../ground/kit/AutoLockButton.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Arriving} from '../../ground/kit/motion/Arriving';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {speech, tellsVolume} from '../../ground/platform/speech';
import type {SpeechListener} from '../../ground/platform/speechWith.ts';
import {t} from '../../ground/shell/I18n.ts';
import {PermissionUtil, SimplePermission} from '../../ground/shell/PermissionUtil.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {AnimatedVolumeChange} from './AnimatedVolumeChange.tsx';
import type {Language} from './AsrController.ts';
import './texts.ts';

type Props = {
  languages: readonly Language[];
  /** As high as the keyboard in whose place the panel stands. */
  style?: {height?: number};
  onResult(text: string): void;
};

const MANDARIN: Language = {language: 'zh_cn', accent: 'mandarin', desc: '普通话'};
const HEIGHT = 200;
const GAP = 8;
/**
 * Takes the error number off a message: `abc(错误码:12)` becomes `abc`. A message without one stays
 * as it is.
 */
const ERROR_CODE = /^(.+)\(错误码:\d+\)/m;

/** Stands in the keyboard's place and writes down what is said. */
export function AsrPanel({languages, style, onResult}: Props) {
  const {language, accent} = languages[0] ?? MANDARIN;
  // `idle`, `stop` and `cancel` look alike, the button with its hint; `recognizing` and `error`
  // have a look of their own.
  const [state, enter] = useState<'idle' | 'recognizing' | 'stop' | 'cancel' | 'error'>('idle');
  const [fault, setFault] = useState('');
  const [volume, setVolume] = useState(0);
  const isListening = state === 'recognizing';

  const fail = (code: string, message: string) => {
    if (code === 'not-allowed') PermissionUtil.alertToSetting(SimplePermission.MICRO_PERMISSION);
    // A message that is empty falls back to a general text, so the alert is never blank.
    setFault(message.replace(ERROR_CODE, '$1') || '识别出错');
    enter('error');
  };
  // The listener is registered once, yet effect events see the latest render, so a new onResult is
  // used without registering again.
  const hear = useEffectEvent((text: string) => {
    if (!text) return fail('emptyResult', t('public.asrPanel.asrErrorEmptyRst'));
    enter('idle');
    onResult(text);
  });
  const failed = useEffectEvent(fail);
  // Leaves the state alone, as being busy says nothing about whether this panel is listening.
  const busy = useEffectEvent((message: string) => Toast.show(message || t('public.asrPanel.asrBusy')));
  useEffect(() => {
    const listener: SpeechListener = {
      onRecognizing: () => enter('recognizing'),
      onVolumeChange: setVolume,
      onCancel: () => enter('cancel'),
      onResult: hear,
      onError: failed,
      onBusy: busy,
    };
    speech.addListener(listener);
    return () => speech.removeListener(listener);
  }, []);

  // Another language, or the panel's end: nobody waits for these words any more.
  const abandon = useEffectEvent(() => {
    if (isListening) speech.cancel();
  });
  // The effect only cleans up. It compares the two strings and not the array, so a new list with
  // the same first language doesn't cut the speaker off.
  useEffect(() => () => abandon(), [language, accent]);

  useEffect(() => {
    // Invents a volume every 150 ms where the recogniser gives none, and only while it listens.
    if (!isListening || tellsVolume) return;
    const speaking = setInterval(() => setVolume(someVolume()), 150);
    return () => clearInterval(speaking);
  }, [isListening]);

  const start = () => {
    // The options go in before the start. The state changes without waiting for onRecognizing, so
    // the bars show at once, and a start that fails brings the button back through fail().
    speech.setOptions({language, accent});
    enter('recognizing');
    void speech.start().catch(({message}: Error) => fail('start', message));
  };
  const stop = () => {
    // Entered before the call, because a recogniser may answer while stop() is still running, and
    // the state from that answer has to be the last one.
    enter('stop');
    speech.stop();
  };

  // The frame's top margin is part of the given height: 300 leaves a frame of 292. No height, or
  // 0, gives 200.
  const height = style?.height ? style.height - GAP : HEIGHT;
  return (
    <View style={[styles.frame, {height}]}>
      <Arriving by="rise" leaving={false} duration={250} style={styles.panel}>
        {isListening ? (
          <>
            <AnimatedVolumeChange volume={volume} style={styles.bars} />
            <Button small kind="soft" onPress={stop}>
              {t('public.asrPanel.operationBtnRecognizingTxt')}
            </Button>
          </>
        ) : (
          <AutoLockButton style={styles.tip} onPress={start}>
            <View style={[styles.disc, {backgroundColor: colours.accentSoft}]}>
              <Sign icon={Mic} size={26} color={colours.accentStrong} />
            </View>
            {state === 'error' ? (
              <View style={styles.fault}>
                <Sign icon={CircleAlert} size={16} color={colours.red} />
                <AdaptorText role="alert" style={styles.faultText}>
                  {fault}
                </AdaptorText>
              </View>
            ) : (
              <AdaptorText style={styles.tipText}>{t('public.asrPanel.operationBtnTxt')}</AdaptorText>
            )}
          </AutoLockButton>
        )}
      </Arriving>
    </View>
  );
}

/** Mostly soft, now and then loud, as people speak: for recognisers that don't tell. */
function someVolume() {
  // `dice` picks the band and `within` the place in it: 40% fall on 0 to 5, 40% on 6 to 15 and 20%
  // on 16 to 20. A dice of 0.5 with 0.25 gives 6 + floor(2.5) = 8.
  const [dice, within] = [Math.random(), Math.random()];
  if (dice <= 0.4) return Math.floor(within * 6);
  return dice <= 0.8 ? 6 + Math.floor(within * 10) : 16 + Math.floor(within * 5);
}

const styles = StyleSheet.create({
  frame: {marginTop: GAP, overflow: 'hidden'},
  panel: {flex: 1, alignItems: 'center', paddingBottom: space.padding, backgroundColor: colours.card},
  bars: {flex: 1, alignSelf: 'stretch', marginHorizontal: space.padding, marginBottom: space.margin},
  tip: {flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', gap: space.margin},
  disc: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tipText: {fontSize: type.text, color: colours.soft},
  fault: {flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: space.padding},
  faultText: {flexShrink: 1, fontSize: type.text, color: colours.red},
});
