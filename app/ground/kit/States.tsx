import {useEffect, useEffectEvent} from 'react';
import {StyleSheet, View} from 'react-native';
import {onConnected} from '../platform/connection';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Button} from './Button.tsx';
import {STILL_WAITING, useLate} from './frame/useLate.ts';
import {Trigram} from './motion/Trigram.tsx';
import {evenLines, wholeParts} from './webStyle.ts';

type StateProps = {
  text: string;
  /** The way on: what its button says and does. */
  action?: string;
  onPress?(): unknown;
  /** It is the main thing to do on the page. */
  isMain?: boolean;
};

/** Nothing to show: a sentence, and where there is one a way to change that. */
export const EmptyState = (props: StateProps) => <State {...props} picture="empty" />;

const AGAIN = '重试';

/** It did not work: say what, and offer to try again. That happens by itself as soon as there is a network again. */
export function FailedState({action = AGAIN, ...rest}: StateProps) {
  const retry = useEffectEvent(() => void (action === AGAIN && rest.onPress?.()));
  useEffect(() => {
    const listening = onConnected(() => retry());
    return () => listening.remove();
  }, []);
  return <State {...rest} action={action} picture="failed" />;
}

/** In ms. What is there sooner would only flicker behind such a sign. */
const QUICK = 150;

/** Without a `text` of its own it says after a while why nothing comes. */
export function LoadingState({text}: {text?: string}) {
  const late = useLate();
  const isSeen = useLate(QUICK);
  return <State text={text ?? (late ? STILL_WAITING : '加载中')} picture="loading" isSeen={isSeen} />;
}

type Drawn = {picture: 'empty' | 'failed' | 'loading'; isSeen?: boolean};

function State({text, action, onPress, picture, isMain = false, isSeen = true}: StateProps & Drawn) {
  return (
    <View style={[styles.state, !isSeen && styles.unseen]}>
      <Trigram of={picture} />
      <AdaptorText role={picture === 'failed' ? 'alert' : undefined} style={[styles.text, wholeParts(text)]}>
        {text}
      </AdaptorText>
      {action !== undefined && onPress && (
        <Button kind={isMain ? 'main' : 'soft'} onPress={onPress}>
          {action}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  state: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32},
  unseen: {opacity: 0},
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft, textAlign: 'center', ...evenLines},
});
