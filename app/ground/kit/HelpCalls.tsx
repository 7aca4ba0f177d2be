import {StyleSheet, View} from 'react-native';
import {whoAnswers} from '../../../almanac/liuyao/asked/elsewhere.ts';
import type {Help} from '../../../almanac/liuyao/asked/helpFor.ts';
import {CONSUL, TEXTED} from '../../../almanac/liuyao/asked/helps.ts';
import {callNumber, textNumber} from '../platform/callNumber.ts';
import {numbersHere} from '../platform/numbersHere.ts';
import {currentLocale} from '../shell/I18n.ts';
import {Button} from './Button.tsx';

/** The numbers of a help, the first before all others. Consuls help their own citizens. */
export const callsOf = ({numbers}: Help) => numbers.filter(number => number !== CONSUL || currentLocale() === 'zh_CN');

/** The words for a call. Those of mainland China say in traditional Chinese that they are. */
export const callText = (number: string) => `${numbersHere() ? '呼叫' : '拨打'} ${number}`;

/** A button for each number of a help. The main one stands last, as in every footer. */
export function HelpCalls({help}: {help: Help}) {
  const [first, ...others] = callsOf(help);
  if (!first) return null;
  const here = numbersHere();
  const who = (number: string) => (number === CONSUL ? '领事热线' : here && whoAnswers(number, here)) || undefined;
  return (
    <View style={styles.calls}>
      {others.reverse().map(number => (
        <Button
          key={number}
          kind="soft"
          note={who(number)}
          style={styles.call}
          onPress={() => (number === TEXTED ? textNumber(number) : callNumber(number))}
        >
          {number === TEXTED ? `短信 ${number}` : number}
        </Button>
      ))}
      {/* In a hurry people press the main button, and consuls send no ambulance. */}
      <Button
        kind={first === CONSUL ? 'soft' : 'main'}
        note={who(first)}
        style={styles.main}
        onPress={() => callNumber(first)}
      >
        {who(first) ? first : callText(first)}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  // A number is never broken: what has no room beside the others gets a line of its own.
  calls: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  call: {flexGrow: 1},
  main: {flexGrow: 2},
});
