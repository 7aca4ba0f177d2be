import {Platform} from 'react-native';

/** Styles that only browsers know. */
export const webStyle = (style: object): object => (Platform.OS === 'web' ? style : {});

/** For views that are dragged: the browser neither scrolls nor selects text meanwhile, either of which would end the drag. */
export const draggable = webStyle({touchAction: 'none', userSelect: 'none'});

/**
 * For centred messages: browsers would leave a sign or two on the last line. The shorter `textWrap` would let a text wrap that has to
 * stay on one line.
 */
export const evenLines = webStyle({textWrapStyle: 'balance'});

/** For all that is read: browsers would leave the last sign of a sentence alone on its line. */
export const noLoneSign = webStyle({textWrapStyle: 'pretty'});

/** For short names: browsers would break Chinese words anywhere, also where a slash or a space offers a better place. */
export const wholeWords = webStyle({wordBreak: 'var(--whole-words)', overflowWrap: 'anywhere'});

/** For sentences of the app: browsers would break Japanese ones within a word or a bracket, and Chinese ones may break anywhere. */
export const wholePhrases = webStyle({wordBreak: 'var(--whole-phrases)'});

/** For places to write in that grow with their text, as they do on phones. */
export const growing = webStyle({fieldSizing: 'content'});

/** So many signs fit on a line beside a hexagram, on a small phone and in large type. */
const SHORT = 12;

/** The same for what people ask. A part that is longer than a line would leave its last sign alone on the next one. */
export const wholeParts = (text = '') =>
  text.split(/(?<=[，。！？；：、,?!\s])/).every(({length}) => length <= SHORT) && wholeWords;

/** For inputs whose surroundings show the focus. */
export const noOutline = webStyle({outlineStyle: 'none'});
