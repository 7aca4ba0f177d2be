import {Component} from 'react';
import {Press, type PressProps} from './Press.tsx';

type Props = PressProps & {
  /** One of `AutoLockButton.mode`; without one the button releases itself. */
  mode?: number;
  /** Milliseconds until it releases itself. */
  delayTime?: number;
  /** The owner's value counts again at each of its redraws, also over a lock that a press has set. */
  disabled?: boolean | null;
};

const DELAY = 1000;

/** The app's guard against doing something twice: a press locks the button until its time is up or its owner releases it. */
export class AutoLockButton extends Component<Props, {disabled: boolean}> {
  static readonly mode = {lock: 1, auto: 2, unlocked: 3} as const;

  state = {disabled: this.props.disabled ?? false};
  private readonly mode = this.props.mode || AutoLockButton.mode.auto;
  private readonly delayTime = this.props.delayTime || DELAY;
  private release: ReturnType<typeof setTimeout> | undefined;

  releaseButton = () => this.setDisabled(false);
  setDisabled = (disabled: boolean) => this.setState({disabled});

  componentDidUpdate(before: Props) {
    const {disabled} = this.props;
    const redrawnByOwner = before !== this.props;
    if (redrawnByOwner && disabled != null && disabled !== this.state.disabled) this.setDisabled(disabled);
  }

  componentWillUnmount() {
    clearTimeout(this.release);
  }

  private press: PressProps['onPress'] = event => {
    const {mode} = AutoLockButton;
    // Locked first, so that the owner may release it while it handles the press.
    if (this.mode !== mode.unlocked) this.setDisabled(true);
    try {
      this.props.onPress?.(event);
    } finally {
      if (this.mode === mode.auto) this.releaseLater();
    }
  };

  private releaseLater() {
    // An owner may have released it early: the time of the press before must not unlock this one.
    clearTimeout(this.release);
    this.release = setTimeout(this.releaseButton, this.delayTime);
  }

  render() {
    const {mode: _mode, delayTime: _delayTime, disabled: isOff, ...rest} = this.props;
    const {disabled} = this.state;
    return <Press {...rest} disabled={disabled && !!isOff} resting={disabled} onPress={this.press} />;
  }
}
