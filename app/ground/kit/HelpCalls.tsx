import type {Help} from '../../../almanac/liuyao/asked/helpFor.ts';
import {CONSUL, TEXTED} from '../../../almanac/liuyao/asked/helps.ts';
import {callNumber, textNumber} from '../platform/callNumber.ts';
import {isAbroad} from '../platform/isAbroad.ts';
import {currentLocale} from '../shell/I18n.ts';
import {Button} from './Button.tsx';
import {Buttons} from './Buttons.tsx';

/** The numbers of a help that can be called from here, the first before all others. */
export const callsOf = ({numbers}: Help) =>
  numbers.filter(number => (number === CONSUL ? currentLocale() === 'zh_CN' : !isAbroad()));

/** A button for each number of a help. The main one stands last, as in every footer. */
export function HelpCalls({help}: {help: Help}) {
  const [first, ...others] = callsOf(help);
  if (!first) return null;
  return (
    <Buttons>
      {others.reverse().map(number => (
        <Button key={number} kind="soft" onPress={() => (number === TEXTED ? textNumber(number) : callNumber(number))}>
          {number === TEXTED ? `短信 ${number}` : number}
        </Button>
      ))}
      {/* In a hurry people press the main button, and consuls send no ambulance. */}
      <Button kind={first === CONSUL ? 'soft' : 'main'} onPress={() => callNumber(first)}>
        {first === CONSUL ? `领事热线 ${first}` : `拨打 ${first}`}
      </Button>
    </Buttons>
  );
}
