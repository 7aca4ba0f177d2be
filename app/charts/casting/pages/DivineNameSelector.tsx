/*
 * Lists the hexagrams as radio buttons, one card for each palace, with the one from the page data
 * checked. A press emits NAME_CHOSEN and goes back; nothing is stored here, so the choice lives on
 * only with whoever listens for that event.
 */
import {StyleSheet, View} from 'react-native';
import {divineNameData} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {spellsSigns, readable} from '../../../ground/shell/I18n.ts';
import {emitter} from '../../../ground/shell/ListenerManager.ts';
import {router} from '../../../ground/shell/router.ts';
import {colours, type as sizes} from '../../../ground/skins/look.ts';
import {MAIN, NAME_CHOSEN} from '../divineNames.ts';

/** The 64 hexagrams by their palaces. A press gives one to the page before. */
export function DivineNameSelector() {
  const {type = MAIN, code} = usePageData<'divineNameSelector'>();
  const choose = (value: string) => {
    // `type` goes along with the value, so a listener can tell the main hexagram from the changed
    // one. Without a type in the page data it is MAIN.
    emitter.emit(NAME_CHOSEN, {type, value});
    router.goBack();
  };
  return (
    <Page title={type === MAIN ? '主卦选择' : '变卦选择'}>
      {divineNameData.map(({gongName, gongValue}) => (
        <Card key={gongName} title={gongName}>
          <View role="radiogroup" aria-label={readable(gongName, true)} style={styles.names}>
            {gongValue.map(({name, value}) => {
              const on = value === code;
              // Four names fit in a row, or three where spellsSigns() holds. Three times 33.33%
              // stays just under the full width; a share of 34% would push the third name into the
              // next row.
              return (
                <View key={value} style={{width: spellsSigns() ? '33.33%' : '25%', padding: 4}}>
                  <Press
                    role="radio"
                    aria-checked={on}
                    style={[styles.name, on && {backgroundColor: colours.accentStrong}]}
                    onPress={() => choose(value)}
                  >
                    <AdaptorText style={[styles.text, on && styles.chosen]}>{name}</AdaptorText>
                  </Press>
                </View>
              );
            })}
          </View>
        </Card>
      ))}
    </Page>
  );
}

/**
 * The margin of -4 cancels the padding of 4 around each name at the outer edges, so the grid lines
 * up with the card.
 */
const styles = StyleSheet.create({
  names: {flexDirection: 'row', flexWrap: 'wrap', margin: -4},
  name: {borderRadius: 8, minWidth: 0, alignItems: 'center', backgroundColor: colours.ground},
  text: {fontSize: sizes.side, color: colours.ink, textAlign: 'center'},
  chosen: {color: colours.onStrong},
});
