import {Component, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {emitter, ListenerManager} from '../../shell/ListenerManager.ts';
import {PageMissing} from '../../shell/pages.ts';
import {colours} from '../../skins/look.ts';
import {FailedState} from '../States.tsx';

type Props = {
  /** Takes the failed part away; without it the user can try again in its place. */
  onLeave?(): void;
  /** What the failure is shown in. */
  frame?(state: ReactNode): ReactNode;
  children: ReactNode;
};

/** Keeps a failure to the part in which it happens: React would take the whole app off the screen. */
export class Recovering extends Component<Props, {text?: string}> {
  override state: {text?: string} = {};

  static getDerivedStateFromError(error: unknown) {
    return {text: error instanceof PageMissing ? '内容没有打开，请检查网络' : '这里出错了'};
  }

  override componentDidCatch(error: unknown) {
    if (!(error instanceof PageMissing)) emitter.emit(ListenerManager.NAME.broken, error);
  }

  override render() {
    const {onLeave, frame = inBox, children} = this.props;
    const {text} = this.state;
    if (text === undefined) return children;
    const again = () => this.setState({text: undefined});
    return frame(<FailedState text={text} action={onLeave ? '返回' : '重试'} onPress={onLeave ?? again} />);
  }
}

const inBox = (state: ReactNode) => <View style={styles.box}>{state}</View>;

const styles = StyleSheet.create({box: {flexGrow: 1, backgroundColor: colours.ground}});
