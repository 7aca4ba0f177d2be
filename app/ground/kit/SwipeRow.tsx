import {makeAutoObservable, runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {Animated, PanResponder, Platform, StyleSheet, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {move} from './move.ts';
import {Press} from './Press.tsx';
import {webStyle} from './webStyle.ts';

type Props = {
  /** Takes two presses. */
  onDelete(): void;
  children: ReactNode;
};

/** A row that can be drawn to the left to uncover its delete button. */
export const SwipeRow = observer(function SwipeRow({onDelete, children}: Props) {
  const [swipe] = useState(() => new Swipe());
  useEffect(() => () => swipe.forget(), [swipe]);
  const isAsking = swipe.state === 'asking';
  const press = () => {
    if (!isAsking) return swipe.settle('asking');
    swipe.settle('closed');
    onDelete();
  };
  return (
    <View style={styles.row}>
      {/* Drawn only while it can be seen: nobody comes upon it with the keyboard. */}
      {swipe.isUncovered && (
        <Press style={[styles.button, {width: -ends[isAsking ? 'asking' : 'open']}]} onPress={press}>
          <AdaptorText style={styles.word}>{isAsking ? '确认删除' : '删除'}</AdaptorText>
        </Press>
      )}
      <Animated.View
        {...swipe.responder.panHandlers}
        ref={swipe.watchClicks}
        style={[styles.content, {transform: [{translateX: swipe.offset}]}]}
      >
        {children}
      </Animated.View>
    </View>
  );
});

const ends = {closed: 0, open: -70, asking: -100};
type State = keyof typeof ends;

/** One at a time: opening a row closes the one before it. */
let closeOpened: (() => void) | undefined;

class Swipe {
  state: State = 'closed';
  isUncovered = false;
  readonly offset = new Animated.Value(0);
  private releasedAt = 0;

  constructor() {
    makeAutoObservable<this, 'releasedAt' | 'close'>(this, {
      offset: false,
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
    onPanResponderMove: (_, {dx}) => this.offset.setValue(Math.min(0, Math.max(ends.asking, ends[this.state] + dx))),
    onPanResponderRelease: (_, {dx}) => this.release(dx < 0 && ends[this.state] + dx < ends.open / 2),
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

  settle(state: State) {
    this.forget();
    if (state !== 'closed') {
      closeOpened?.();
      closeOpened = this.close;
    }
    this.state = state;
    const cover = () => runInAction(() => (this.isUncovered = this.state !== 'closed'));
    move(this.offset, ends[state], {duration: 150, onEnd: cover});
  }

  forget() {
    if (closeOpened === this.close) closeOpened = undefined;
  }
}

const styles = StyleSheet.create({
  row: {overflow: 'hidden', backgroundColor: colours.card},
  // The browser scrolls up and down, and leaves the other way to the row.
  content: {backgroundColor: colours.card, ...webStyle({touchAction: 'pan-y'})},
  button: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.red,
  },
  word: {fontSize: type.text, fontWeight: '600', color: colours.onStrong},
});
