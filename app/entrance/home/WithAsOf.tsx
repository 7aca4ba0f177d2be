import {type ReactNode, useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {emitter, type Events} from '../../ground/platform/emitter.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {useBottomInset} from '../../ground/kit/frame/useBottomInset.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {useAfterPress} from '../../ground/kit/press/useAfterPress';
import {useConnected} from '../../ground/kit/useConnected.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

type Props = {
  /** Whether the page is seen: it answers for what is asked meanwhile. */
  isSeen(): boolean;
  /** Opens it anew, with what the service says now. */
  onRefresh(): void;
  /** Below it ends the screen. */
  isLowest?: boolean;
  children: ReactNode;
};

/** Pages open with what a press has fetched for them. */
let fetched: {question: string; at: number; since: number} | undefined;
const OPENING = 3000;

const takeFetched = () => {
  const own = fetched && Date.now() - fetched.since < OPENING ? {[fetched.question]: fetched.at} : {};
  fetched = undefined;
  return own;
};

/** A page, and below it as of when it is, if the phone itself had to answer for want of a network. */
export function WithAsOf({isSeen, onRefresh, isLowest = false, children}: Props) {
  /** From when the answers are that the phone gave, by their questions. */
  const [known, setKnown] = useState<Record<string, number>>(takeFetched);
  const afterPress = useAfterPress();
  const hear = useEffectEvent(({question, at, isPressed}: Events['answeredByPhone']) => {
    if (isPressed) fetched = {question, at, since: Date.now()};
    else if (isSeen()) afterPress(() => setKnown(before => ({...before, [question]: at})));
  });
  const forget = useEffectEvent((question: string) =>
    afterPress(() => setKnown(({[question]: _, ...others}) => others)),
  );
  useEffect(() => {
    const answers = emitter.addListener('answeredByPhone', answer => hear(answer));
    const anew = emitter.addListener('answeredAnew', question => forget(question));
    // Nothing on it is of whoever has left.
    const login = emitter.addListener('loginListener', isLogged => !isLogged && setKnown({}));
    return () => {
      answers.remove();
      anew.remove();
      login.remove();
    };
  }, []);
  const refresh = () => {
    setKnown({});
    onRefresh();
  };
  const times = Object.values(known);
  return (
    <View style={styles.page}>
      <View style={styles.page}>{children}</View>
      {times.length > 0 && <AsOf at={Math.min(...times)} isLowest={isLowest} onRefresh={refresh} />}
    </View>
  );
}

function AsOf({at, isLowest, onRefresh}: {at: number; isLowest: boolean; onRefresh(): void}) {
  const isConnected = useConnected(false);
  const inset = useBottomInset();
  const time = timestampFormatForSystem(at);
  return (
    <View role="status" style={[styles.strip, isLowest && {paddingBottom: inset}]}>
      <AdaptorText style={styles.words}>{isConnected ? `内容截至 ${time}` : `没有网络，内容截至 ${time}`}</AdaptorText>
      {isConnected && (
        <Press onPress={onRefresh}>
          <AdaptorText style={[styles.words, styles.act, {color: colours.accentStrong}]}>刷新</AdaptorText>
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1},
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    minHeight: 32,
    paddingHorizontal: space.padding,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
    backgroundColor: colours.goldSoft,
  },
  words: {fontSize: type.side, color: colours.ink},
  act: {fontWeight: '600'},
});
