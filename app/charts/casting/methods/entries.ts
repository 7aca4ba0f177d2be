import {qiguaType} from '../../paipan/toCast/index.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Config} from '../Config.ts';

/** The entries of the methods that ask for more than one thing. A method's entry has the form in which it is sent. */
export const noNumbers = {evenQigua1: '', evenQigua2: '', movingTime: false, evenNumbersSum: false};
/** Stands for a hexagram that hasn't been chosen. */
const NO_NAME = '0';
export const noNames = {zhuguaCode: NO_NAME, bianguaCode: NO_NAME};

export const read = <Entry>(empty: Entry, entry: string): Entry => (entry ? JSON.parse(entry) : empty);

const isWhole = (entry: string) => /^[0-3](,[0-3]){5}$/.test(entry);
export const isEvenNumber = (text: string) => new RegExp(Config.qigua.lyEvenQigua.evenReg).test(text);

/** Says why an entry can't be cast yet; empty if it can. */
export function missingIn(method: number, entry: string): string {
  const say = (key: string) => t(`bus.qigua.lyQigua.${key}`);
  switch (method) {
    case qiguaType.APPOINTED:
    case qiguaType.SHAKE:
      return isWhole(entry) ? '' : '请摇完六次再起卦哟';
    case qiguaType.MANNUAL:
      return isWhole(entry) ? '' : '您还有爻没有选择哟';
    case qiguaType.SINGULAR:
      return new RegExp(Config.qigua.lySingularQigua.singularReg).test(entry) ? '' : say('singularQiguaError');
    case qiguaType.HANZI:
      return new RegExp(Config.qigua.lyHanziQigua.hanziReg).test(entry) ? '' : say('hanziError');
    case qiguaType.EVEN: {
      const {evenQigua1, evenQigua2} = read(noNumbers, entry);
      if (!isEvenNumber(evenQigua1)) return say('evenError1');
      return isEvenNumber(evenQigua2) ? '' : say('evenError2');
    }
    case qiguaType.DIVINENAME:
      return Object.values(read(noNames, entry)).includes(NO_NAME) ? t('bus.qigua.errSelected') : '';
    default:
      return '';
  }
}
