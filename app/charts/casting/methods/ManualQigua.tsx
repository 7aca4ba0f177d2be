/*
 * Shows six rows of four choices and turns each press into a new comma-separated entry for
 * onChange. The codes are split from `value` at each render, so a choice shows as checked only
 * once the parent has handed the new value back. The first place of the entry is the top row, and
 * the order of the places must stay as it is, since the entry is sent in this form.
 */
import {StyleSheet, View} from 'react-native';
import {MovingSign, Yao} from '../../paipan/toCast/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {Missing} from './LyQiguaKuang.tsx';
import type {MethodProps} from './MethodProps.ts';
import {LINES, lineName, qiguaMap, yaoName} from './tosses.ts';
import {readable} from '../../../ground/shell/I18n.ts';

/** Line codes by how many coins show their back. */
const BY_BACKS = [1, 0, 3, 2];

/** Lines that were tossed elsewhere, chosen one by one. */
export function ManualQigua({value, onChange, error, children}: MethodProps) {
  // The top line first, as it is sent. Lines that nobody has chosen are empty.
  const codes = value ? value.split(',') : yaoName.map(() => '');
  // Places that aren't chosen stay in the entry as empty text: choosing code 2 in the top row
  // first gives "2,,,,,", which splits into six places again. missingIn refuses such an entry
  // until each place holds a code from 0 to 3. The headings and the choices both run through
  // BY_BACKS, which keeps each drawing under its own name.
  return (
    <>
      <View style={styles.lines}>
        <View style={styles.row}>
          <View style={styles.name} />
          {BY_BACKS.map(code => (
            <View key={code} style={styles.kind}>
              <AdaptorText style={styles.kindName}>{qiguaMap[code].name}</AdaptorText>
              <AdaptorText style={styles.coins}>{qiguaMap[code].coins}</AdaptorText>
            </View>
          ))}
        </View>
        {codes.map((chosen, place) => {
          // Places count from the top and names from the bottom: place 0 takes the name of index
          // 5, place 5 that of index 0.
          const name = lineName(LINES - 1 - place);
          return (
            <View key={name} role="radiogroup" aria-label={readable(name, true)} style={styles.row}>
              <AdaptorText style={styles.name}>{name}</AdaptorText>
              {BY_BACKS.map(code => (
                <Choice
                  key={code}
                  code={code}
                  on={chosen === String(code)}
                  onPress={() => onChange(codes.with(place, String(code)).join())}
                />
              ))}
            </View>
          );
        })}
      </View>
      <Missing>{error}</Missing>
      {children}
    </>
  );
}

/**
 * One radio button of a row. It holds no state: `on` comes from the entry, and pressing a checked
 * choice sends the same code again. As it contains only a drawing, the name from qiguaMap is its
 * label for screen readers.
 */
function Choice({code, on, onPress}: {code: number; on: boolean; onPress(): void}) {
  const {name, isYang, moves} = qiguaMap[code];
  return (
    <Press
      role="radio"
      aria-checked={on}
      aria-label={name}
      style={[styles.choice, on && {backgroundColor: colours.accentSoft}]}
      onPress={onPress}
    >
      <View style={styles.drawn}>
        <Yao yang={isYang} width={32} height={8} color={on ? colours.accentStrong : colours.outline} />
        {moves && <MovingSign yang={isYang} size={9} color={on ? colours.red : colours.faint} />}
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  lines: {gap: 6},
  row: {flexDirection: 'row', alignItems: 'center', gap: 6},
  name: {width: 38, fontSize: type.side, color: colours.soft},
  kind: {flex: 1, alignItems: 'center'},
  kindName: {fontSize: type.side, fontWeight: '500', color: colours.ink},
  coins: {fontSize: type.caption, color: colours.faint, textAlign: 'center'},
  choice: {flex: 1, minWidth: 0, borderRadius: 8, alignItems: 'center', backgroundColor: colours.ground},
  drawn: {flexDirection: 'row', alignItems: 'center', gap: 4},
});
