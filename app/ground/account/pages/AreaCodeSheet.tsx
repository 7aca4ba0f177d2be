/*
 * Shows a searchable sheet of countries with their area codes, grouped under letters. The search
 * words yield sections, which are flattened into one list of headings and countries; from the
 * fixed row heights the code works out where each row lies. The letter bar uses those positions to
 * jump to a heading, and the list uses them for its layout. Picking a country closes the sheet and
 * hands its code to the opener.
 */
import Check from 'lucide-react-native/icons/check';
import {useRef, useState} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {useOverlay} from '../../kit/overlay.tsx';
import {Press} from '../../kit/Press.tsx';
import {SearchField} from '../../kit/SearchField.tsx';
import {Sheet, showSheet} from '../../kit/Sheet.tsx';
import {Sign} from '../../kit/Sign.tsx';
import {t} from '../../shell/I18n.ts';
import {colours, space, type} from '../../skins/look.ts';
import {type Area, findAreas} from '../phoneAreas.ts';
import {LetterBar} from './LetterBar.tsx';

type Props = {chosen: string; onChoose(areaCode: string): void};

/** Lets the user choose the country of a phone number. */
export const chooseAreaCode = (chosen: string, onChoose: Props['onChoose']) =>
  showSheet(<AreaCodeSheet chosen={chosen} onChoose={onChoose} />);

/**
 * The positions below are sums of these two heights, and the styles use the same constants. A row
 * drawn at another height would put every jump after it in the wrong place.
 */
const HEAD = 32;
const ROW = space.row;

function AreaCodeSheet({chosen, onChoose}: Props) {
  const overlay = useOverlay();
  const [words, search] = useState('');
  const list = useRef<FlatList<string | Area>>(null);
  // Trimmed only for the search, so the field keeps the spaces that the user types.
  const sections = findAreas(words.trim());
  // Headings are plain strings and countries are objects; `typeof` tells them apart from here on.
  const rows = sections.flatMap(({letter, areas}) => [letter, ...areas]);
  const places: number[] = [];
  // Each entry is the bottom edge of its row. A heading and two countries give 32, 32 + ROW and 32
  // + 2 × ROW.
  for (const row of rows) places.push((places.at(-1) ?? 0) + (typeof row === 'string' ? HEAD : ROW));
  // A row begins where the one before it ends, and the first begins at 0, so the third row in that
  // example starts at 32 + ROW.
  const offsetOf = (index: number) => (index ? places[index - 1] : 0);
  // The bar's letters come from the same sections as the rows, so `indexOf` finds the heading even
  // while a search has removed others.
  const lead = (letter: string) => {
    list.current?.scrollToOffset({offset: offsetOf(rows.indexOf(letter)), animated: false});
  };
  // Countries can share a code, as several do with +1. The keys are therefore names, and the check
  // mark appears beside every country that has the chosen code.
  return (
    <Sheet title={t('ModuleLogin.PhoneAreaCodePage.Title')} choices>
      <View style={styles.search}>
        <SearchField
          sunk
          placeholder={t('ModuleLogin.SearchInput.Placeholder')}
          value={words}
          onChangeText={text => {
            search(text);
            // Results start at the top: a list that was scrolled far down could otherwise stand
            // beyond the end of a shorter one.
            list.current?.scrollToOffset({offset: 0, animated: false});
          }}
        />
      </View>
      <View style={styles.list}>
        <FlatList
          ref={list}
          data={rows}
          keyExtractor={row => (typeof row === 'string' ? row : row.name)}
          getItemLayout={(_, index) => ({length: places[index] - offsetOf(index), offset: offsetOf(index), index})}
          keyboardShouldPersistTaps="handled"
          renderItem={({item: row}) =>
            typeof row === 'string' ? (
              <AdaptorText role="heading" style={styles.letter}>
                {row}
              </AdaptorText>
            ) : (
              <Press
                style={styles.row}
                pressedStyle={styles.pressed}
                onPress={() => overlay.close(() => onChoose(row.code))}
              >
                <AdaptorText numberOfLines={1} style={styles.name}>
                  {row.name}
                </AdaptorText>
                {row.code === chosen && <Sign icon={Check} size={20} color={colours.accentStrong} />}
                <AdaptorText style={styles.code}>+{row.code}</AdaptorText>
              </Press>
            )
          }
        />
        <LetterBar letters={sections.map(({letter}) => letter)} onLetter={lead} />
      </View>
    </Sheet>
  );
}

/**
 * `letter` and `row` must keep fixed heights, and names stay on one line, because the list never
 * measures its rows.
 */
const styles = StyleSheet.create({
  search: {paddingHorizontal: space.padding, paddingBottom: 8},
  // It is as high for one country as for all of them: nothing jumps while somebody searches.
  list: {height: 620, flexShrink: 1},
  letter: {
    height: HEAD,
    paddingHorizontal: space.padding,
    fontSize: type.side,
    lineHeight: HEAD,
    fontWeight: '600',
    color: colours.soft,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 8,
    height: ROW,
    paddingLeft: space.padding,
    // Beside the letters.
    paddingRight: 44,
  },
  pressed: {backgroundColor: colours.ground},
  name: {flex: 1, fontSize: type.body, color: colours.ink},
  code: {fontSize: type.text, color: colours.soft, fontVariant: ['tabular-nums']},
});
