/*
 * Lets the user pick two hexagrams by name, each on a selector that gotoCheck opens. The
 * selector's answer doesn't come back from that call but as a NAME_CHOSEN event, whose type tells
 * which of the two fields it is for. The choice is merged with the names read from value and goes
 * to the owner as one JSON string, which comes back as the next value.
 */
import {useEffect, useEffectEvent} from 'react';
import {StyleSheet, View} from 'react-native';
import {divineNameData} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {emitter} from '../../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../../ground/shell/powers.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {type ChosenName, MAIN, NAME_CHOSEN} from '../divineNames.ts';
import {PickerField} from '../../inputs/index.ts';
import {noNames, read} from './entries.ts';
import {Missing} from './LyQiguaKuang.tsx';
import type {MethodProps} from './MethodProps.ts';

/**
 * The groups are flattened, because a code is looked up across all of them.
 */
const hexagrams = divineNameData.flatMap(({gongValue}) => gongValue);

/** A hexagram that is known by its name, and the one that it changes into. */
export function DivineNameQigua({value, onChange, error, children}: MethodProps) {
  const names = read(noNames, value);
  // Reads the names and onChange of the latest render although the listener is added only once.
  // With those of the first render, choosing the second hexagram would write over the first one.
  // MAIN sets zhuguaCode, and other types set bianguaCode.
  const choose = useEffectEvent(({type: kind, value: code}: ChosenName) =>
    onChange(JSON.stringify({...names, [kind === MAIN ? 'zhuguaCode' : 'bianguaCode']: code})),
  );
  useEffect(() => {
    const chosen = emitter.addListener(NAME_CHOSEN, choose);
    // Without this, a listener would remain after the form is gone and still call onChange.
    return () => chosen.remove();
  }, []);
  return (
    <>
      <View style={styles.names}>
        <Name title={t('bus.qigua.lyQigua.bengua')} kind={MAIN} code={names.zhuguaCode} />
        <Name title={t('bus.qigua.lyQigua.biangua')} kind={MAIN + 1} code={names.bianguaCode} />
      </View>
      <Missing>{error}</Missing>
      {children}
    </>
  );
}

function Name({title, kind, code}: {title: string; kind: number; code: string}) {
  // Undefined for a code that no hexagram has, and the field then gets no chosen name.
  const chosen = hexagrams.find(({value}) => value === code);
  return (
    <View style={styles.name}>
      <AdaptorText style={styles.label}>{title}</AdaptorText>
      <PickerField
        title={title}
        chosen={chosen && [chosen.name]}
        style={styles.field}
        onPress={() => gotoCheck('divineNameSelector', undefined, {type: kind, code})}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  names: {flexDirection: 'row', gap: 12},
  name: {flex: 1},
  label: {fontSize: type.side, color: colours.soft, marginBottom: 6},
  field: {minHeight: space.row, borderRadius: 10, paddingLeft: 14, paddingRight: 8, backgroundColor: colours.ground},
});
