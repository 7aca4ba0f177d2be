import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import type {LyGuaxiang} from '../../../../almanac/liuyao/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {I18n, spellsSigns} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {labelWidth} from '../../../ground/kit/labelWidth.ts';

const names: Record<keyof LyGuaxiang['rel'], string> = {
  he: '合',
  chong: '冲',
  mu: '墓',
  xing: '刑',
  sanHe: '三合',
  sanXing: '三刑',
};

/** Says in brackets whose branch is meant; the brackets become a quieter colour. */
const HINT = /\(([^()]{1,3})\)/;

/** The lowest and the topmost line, as they are called in other places. */
const ENDS: Record<string, string> = {一爻: '初爻', 六爻: '上爻'};

function hintOf(line: string) {
  if (I18n.getLanguage().startsWith('zh')) return ` ${line} `;
  // The name of the sixth is also that of the whole art.
  const name = ENDS[line] ?? line;
  return spellsSigns() ? ` (${name}) ` : ` ${name} `;
}

/** The effects of month, day and lines on each other. */
export const Relations = observer(function Relations({rel}: {rel: LyGuaxiang['rel']}) {
  const kinds = (Object.keys(names) as (keyof typeof names)[]).filter(kind => rel[kind].length);
  return kinds.map(kind => (
    <View key={kind} style={styles.row}>
      <AdaptorText style={[styles.kind, spellsSigns() && {width: labelWidth(Object.values(names), type.side)}]}>
        {names[kind]}
      </AdaptorText>
      <View style={styles.texts}>
        {rel[kind].map(text => (
          <AdaptorText key={text} style={styles.text}>
            {text.split(HINT).map((part, index) =>
              index % 2 ? (
                <AdaptorText key={index} style={styles.hint}>
                  {hintOf(part)}
                </AdaptorText>
              ) : (
                part
              ),
            )}
          </AdaptorText>
        ))}
      </View>
    </View>
  ));
});

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 8, paddingBottom: 8},
  kind: {fontSize: type.side, color: colours.faint, width: 36},
  texts: {flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4},
  text: {fontSize: type.side, color: colours.ink},
  hint: {fontSize: type.caption, color: colours.faint},
});
