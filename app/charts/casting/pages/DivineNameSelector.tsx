import {StyleSheet, View} from 'react-native';
import {divineNameData} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {emitter} from '../../../ground/shell/ListenerManager.ts';
import {router} from '../../../ground/shell/router.ts';
import {type ChosenName, MAIN, NAME_CHOSEN, NO_NAME} from '../divineNames.ts';
import {usePageData} from '../../../ground/kit/usePageData.ts';

const BLUE = 'rgb(0,170,238)';

/** The 64 hexagrams by their palaces. A press chooses one for whoever opened the page. */
export function DivineNameSelector() {
  const {type = MAIN, code = NO_NAME} = usePageData<'divineNameSelector'>();
  const choose = (value: string) => {
    emitter.emit(NAME_CHOSEN, {type, value} satisfies ChosenName);
    router.goBack();
  };
  return (
    <Page title={type === MAIN ? '主卦选择' : '变卦选择'} ground="rgb(245,246,247)">
      {divineNameData.map(({gongName, gongValue}) => (
        <View key={gongName} style={styles.card}>
          <AdaptorText role="heading" style={styles.palace}>
            {gongName}
          </AdaptorText>
          <View style={styles.names}>
            {gongValue.map(({name, value}) => {
              const on = value === code;
              return (
                <View key={value} style={styles.cell}>
                  <Press aria-selected={on} style={[styles.name, on && styles.on]} onPress={() => choose(value)}>
                    <AdaptorText numberOfLines={1} style={[styles.text, on && styles.chosen]}>
                      {name}
                    </AdaptorText>
                  </Press>
                </View>
              );
            })}
          </View>
        </View>
      ))}
    </Page>
  );
}

const styles = StyleSheet.create({
  card: {
    margin: 10,
    marginBottom: 0,
    borderRadius: 10,
    paddingHorizontal: 8,
    paddingTop: 12,
    paddingBottom: 8,
    backgroundColor: '#FFFFFF',
  },
  palace: {fontSize: 18, color: BLUE, marginLeft: 4, marginBottom: 6},
  names: {flexDirection: 'row', flexWrap: 'wrap'},
  cell: {width: '25%', padding: 4},
  name: {borderRadius: 6, minWidth: 0, alignItems: 'center', backgroundColor: 'rgb(245,246,247)'},
  on: {backgroundColor: BLUE},
  text: {fontSize: 14, color: '#646A73'},
  chosen: {color: '#FFFFFF'},
});
