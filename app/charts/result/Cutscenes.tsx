/*
 * Shows a spinning picture, a waiting picture and a text, and calls back once when a timer runs
 * out. The timer starts when the view mounts and is cleared when it unmounts. Pictures, styles and
 * text can each be replaced through the props; what is left out comes from Config, the skin or the
 * translations.
 */
import {useEffect, useEffectEvent} from 'react';
import {type StyleProp, StyleSheet, type TextStyle, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {type PictureSource, type PictureStyle, PictureView} from '../../ground/kit/PictureView.tsx';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {getStyle} from '../../ground/skins/index.ts';
import {type} from '../../ground/skins/look.ts';

type Props = {
  /** Called once the time is up, and never after the view has closed. */
  callBack(): void;
  /** Milliseconds */
  time?: number;
  spinImage?: PictureSource;
  spinImageStyle?: PictureStyle;
  waitingImage?: PictureSource;
  waitingImageStyle?: PictureStyle;
  text?: string;
  textStyle?: StyleProp<TextStyle>;
};

/** Stands in for what is still being worked out. */
export function Cutscenes({callBack, time, ...look}: Props) {
  const {spinImage = Config.cutscenes.spinImage, waitingImage = Config.cutscenes.waitingImage} = look;
  // The timer reaches the callback through this, so it calls the one from the latest render and
  // not the one it started with.
  const end = useEffectEvent(callBack);
  // A time of 0 counts as not given and takes the default.
  const start = useEffectEvent(() => setTimeout(() => end(), time || Config.cutscenes.time));
  // The empty list keeps a new render from starting the wait again; a time changed later has no
  // effect.
  useEffect(() => {
    const timer = start();
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.scene}>
      <PictureView source={spinImage} style={look.spinImageStyle ?? styles.spin} />
      <PictureView source={waitingImage} style={look.waitingImageStyle ?? styles.waiting} />
      <AdaptorText style={look.textStyle ?? [styles.text, {color: getStyle('cutscenesStyle').textColor}]}>
        {look.text ?? t('public.cutscenes.text')}
      </AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  scene: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  spin: {width: 65, height: 65, marginBottom: 5},
  waiting: {width: 100, height: 20, marginBottom: 5},
  text: {fontSize: type.text},
});
