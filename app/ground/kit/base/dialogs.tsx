/*
 * Shows two kinds of dialog through ModalUtil, each a DialogCard inside a wrapper that holds the
 * back key. Both build their buttons with the same helper, which ties the caller's action to
 * closing the modal by the number it was opened under.
 */
import type {ReactNode} from 'react';
import type {StyleProp, TextStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {runThenClose} from '../Confirm.tsx';
import {DialogCard} from '../overlays/DialogCard.tsx';
import {useBackKey} from '../useBackKey.ts';
import {ModalUtil} from '../overlays/ModalUtil.ts';

/**
 * The handler receives the button's own text, so one function can serve several buttons. Without a
 * handler the button merely closes the dialog.
 */
type AlertButton = {text: string; onPress?(text: string): void; style?: StyleProp<TextStyle>};

/** A title, a message and a row of buttons. The pressed button's action runs first, then the dialog closes. */
export const Alert = {
  // With showCloseBtn the card also gets a close mark, which closes the dialog without running any
  // button's onPress.
  show(
    title: string,
    message: string,
    buttons: readonly AlertButton[] = [{text: '确认'}],
    {showCloseBtn = false}: {showCloseBtn?: boolean} = {},
  ) {
    // Refers to number before it is assigned, which works only because close is called after
    // showModal has returned.
    const close = () => ModalUtil.closeModal(number);
    const number = ModalUtil.showModal(
      <Unescapable>
        <DialogCard
          style={{width: '80%', marginBottom: 30}}
          title={title}
          titleStyle={{fontSize: 16, color: '#000'}}
          message={message}
          onClose={showCloseBtn ? close : undefined}
          closeMark={<AdaptorText style={{fontSize: 14, color: '#666', marginHorizontal: 12}}>关闭</AdaptorText>}
          buttonHeight={50}
          buttons={answers(buttons, '#00AAEE', 16, close)}
        />
      </Unescapable>,
      {place: 'center', dim: 'rgba(0, 0, 0, 0.4)'},
    );
  },
};

/** The same in a narrower card, as the verification pages show their answers. */
export const Popup = {
  // With an empty message the title gets a top margin of 20 instead of 0.
  show(title: string, message: string, buttons: readonly AlertButton[] = [{text: '确认', style: {color: '#2F86FF'}}]) {
    const close = () => ModalUtil.closeModal(number);
    const number = ModalUtil.showModal(
      <Unescapable>
        <DialogCard
          style={{width: 270, borderRadius: 12}}
          title={title}
          titleStyle={{fontSize: 17, fontWeight: '500', color: '#222222', marginTop: message ? 0 : 20}}
          message={message}
          messageStyle={{lineHeight: 20}}
          line={{width: 0.9, color: '#D6D6DA'}}
          buttonHeight={44}
          buttons={answers(buttons, '#222222', 17, close)}
        />
      </Unescapable>,
      {place: 'center', dim: 'rgba(0, 0, 0, 0.2)'},
    );
  },
};

/**
 * The button's style comes last and overrides the defaults: Popup's own 确认 turns #2F86FF instead
 * of #222222 but keeps size 17.
 */
const answers = (buttons: readonly AlertButton[], color: string, fontSize: number, close: () => void) =>
  buttons.map(({text, onPress, style}) => ({
    text,
    style: [{color, fontSize}, style],
    onPress: () => runThenClose(() => onPress?.(text), close),
  }));

/** These ask for an answer: the back key neither closes them nor reaches the page below. */
function Unescapable({children}: {children: ReactNode}) {
  // A hook needs a component to run in, hence this wrapper around the card rather than a call in
  // show.
  useBackKey(() => true);
  return children;
}
