import {makeAutoObservable, runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {Animated, PanResponder, Platform, StyleSheet, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {BottomButtons} from './BottomButtons.tsx';
import {confirm} from './Confirm.tsx';
import {move} from './move.ts';
import {Press} from './Press.tsx';
import {Held} from './press/held.ts';
import {webStyle} from './webStyle.ts';

type Act = {
  text: string;
  danger?: boolean;
  quiet?: boolean;
  /** Takes a second press, on these words. */
  asks?: string;
  onPress(): void;
};

/** A row that can be drawn to the left to uncover what can be done with it. A long press on what it holds offers the same. */
export const SwipeRow = observer(function SwipeRow({acts, children}: {acts: readonly Act[]; children: ReactNode}) {
  const [swipe] = useState(() => new Swipe());
  useEffect(() => () => swipe.forget(), [swipe]);
  swipe.width = acts.length * ACT;
  const asking = acts.find(({text}) => text === swipe.asked);
  const offer = () =>
    BottomButtons.show({
      buttons: acts.map(act => ({text: act.text, danger: act.danger, onPress: () => void choose(act)})),
    });
  const press = (act: Act) => {
    if (act.asks && act !== asking) return swipe.settle('asking', act.text);
    swipe.settle('closed');
    act.onPress();
  };
  return (
    <View style={styles.row}>
      {/* Drawn only while it can be seen: nobody comes upon it with the keyboard. */}
      {swipe.isUncovered && (
        <View style={[styles.acts, {width: -swipe.end(swipe.state === 'asking' ? 'asking' : 'open')}]}>
          {(asking ? [asking] : acts).map(act => (
            <Press key={act.text} style={[styles.act, {backgroundColor: groundOf(act)}]} onPress={() => press(act)}>
              <AdaptorText style={styles.word}>{act === asking ? act.asks : act.text}</AdaptorText>
            </Press>
          ))}
        </View>
      )}
      <Animated.View
        {...swipe.responder.panHandlers}
        ref={swipe.watchClicks}
        style={[styles.content, {transform: [{translateX: swipe.offset}]}]}
      >
        <Held value={offer}>{children}</Held>
      </Animated.View>
    </View>
  );
});

async function choose({asks, text, danger, onPress}: Act) {
  if (!asks || (await confirm({title: asks, action: text, danger}))) onPress();
}

const groundOf = ({danger, quiet}: Act) => (danger ? colours.red : quiet ? colours.soft : colours.accentStrong);

const ACT = 70;
/** Room for the words of a second press. */
const ASKING = 100;
type State = 'closed' | 'open' | 'asking';

/** One at a time: opening a row closes the one before it. */
let closeOpened: (() => void) | undefined;

class Swipe {
  state: State = 'closed';
  isUncovered = false;
  /** The act that waits for its second press. */
  asked = '';
  /** The width of all acts side by side. */
  width = 0;
  readonly offset = new Animated.Value(0);
  private releasedAt = 0;

  constructor() {
    makeAutoObservable<this, 'releasedAt' | 'close'>(this, {
      offset: false,
      width: false,
      responder: false,
      watchClicks: false,
      releasedAt: false,
      close: false,
    });
  }

  readonly responder = PanResponder.create({
    // A press on an open row closes it, and is not for what it shows.
    onStartShouldSetPanResponderCapture: () => this.state !== 'closed',
    onMoveShouldSetPanResponderCapture: (_, {dx, dy}) => Math.abs(dx) > 8 && Math.abs(dx) > 2 * Math.abs(dy),
    // The list below would scroll away with the finger.
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => runInAction(() => (this.isUncovered = true)),
    onPanResponderMove: (_, {dx}) =>
      this.offset.setValue(Math.min(0, Math.max(this.end('asking'), this.end(this.state) + dx))),
    onPanResponderRelease: (_, {dx}) => this.release(dx < 0 && this.end(this.state) + dx < this.end('open') / 2),
    onPanResponderTerminate: () => this.release(false),
  });

  /** Browsers send a click after the mouse has drawn a row, or closed it, which was no press on what the row shows. */
  readonly watchClicks = (view: unknown) => {
    if (Platform.OS !== 'web' || !view) return;
    const stop = (event: Event) => void (Date.now() - this.releasedAt < 100 && event.stopPropagation());
    const row = view as HTMLElement;
    row.addEventListener('click', stop, true);
    return () => row.removeEventListener('click', stop, true);
  };

  private readonly close = () => this.settle('closed');

  private release(isOpen: boolean) {
    this.releasedAt = Date.now();
    this.settle(isOpen ? 'open' : 'closed');
  }

  /** The position of the row. */
  end(state: State) {
    if (state === 'closed') return 0;
    return -(state === 'open' ? this.width : Math.max(this.width, ASKING));
  }

  settle(state: State, asked = '') {
    this.forget();
    if (state !== 'closed') {
      closeOpened?.();
      closeOpened = this.close;
    }
    this.state = state;
    this.asked = asked;
    const cover = () => runInAction(() => (this.isUncovered = this.state !== 'closed'));
    move(this.offset, this.end(state), {duration: 150, onEnd: cover});
  }

  forget() {
    if (closeOpened === this.close) closeOpened = undefined;
  }
}

const styles = StyleSheet.create({
  row: {overflow: 'hidden', backgroundColor: colours.card},
  // The browser scrolls up and down, and leaves the other way to the row.
  content: {backgroundColor: colours.card, ...webStyle({touchAction: 'pan-y'})},
  acts: {position: 'absolute', top: 0, right: 0, bottom: 0, flexDirection: 'row'},
  act: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  word: {fontSize: type.text, fontWeight: '600', color: colours.onStrong},
});
