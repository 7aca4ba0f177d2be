import {type ReactNode, useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {emitter} from '../../ground/platform/emitter.ts';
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
let fetched: {at: number; since: number} | undefined;
const OPENING = 3000;

const takeFetched = () => {
  const at = fetched && Date.now() - fetched.since < OPENING ? fetched.at : undefined;
  fetched = undefined;
  return at;
};

/** A page, and below it as of when it is, if the phone itself had to answer for want of a network. */
export function WithAsOf({isSeen, onRefresh, isLowest = false, children}: Props) {
  const [at, setAt] = useState(takeFetched);
  const afterPress = useAfterPress();
  const hear = useEffectEvent((answer: {at: number; isPressed: boolean}) => {
    if (answer.isPressed) fetched = {at: answer.at, since: Date.now()};
    else if (isSeen()) afterPress(() => setAt(before => Math.min(answer.at, before ?? answer.at)));
  });
  useEffect(() => {
    const answers = emitter.addListener('answeredByPhone', answer => hear(answer));
    // Nothing on it is of whoever has left.
    const login = emitter.addListener('loginListener', isLogged => !isLogged && setAt(undefined));
    return () => {
      answers.remove();
      login.remove();
    };
  }, []);
  const refresh = () => {
    setAt(undefined);
    onRefresh();
  };
  return (
    <View style={styles.page}>
      <View style={styles.page}>{children}</View>
      {at !== undefined && <AsOf at={at} isLowest={isLowest} onRefresh={refresh} />}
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
