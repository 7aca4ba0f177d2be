/*
 * Lets somebody pick stems and branches for the four pillars and searches the cases for them. Each
 * pillar is a pair of wheel places; `wordOf` turns it into a search word, and `pillarsIn` reads
 * such words back when the page opens with an earlier search. The two have to agree on the format,
 * or a search can no longer be refined.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {BRANCHES, STEMS} from '../../../almanac/calendar/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {Log} from '../../ground/shell/Log.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {PaiPanTypeId} from '../paipan/index.ts';
import {sexQuery} from './similarCases.ts';

const IGNORED = '忽略';
/**
 * The entry to ignore stands first, so a sign's wheel place is its index in `STEMS` or `BRANCHES`
 * plus one.
 */
const columns = [
  {label: '天干', rows: [IGNORED, ...STEMS]},
  {label: '地支', rows: [IGNORED, ...BRANCHES]},
];
const NAMES = ['年柱', '月柱', '日柱', '时柱'];
/** Places on the two wheels; 0 leaves the sign open. */
type Pillar = readonly [stem: number, branch: number];
const open: Pillar = [0, 0];

/**
 * Writes one pillar as a search word. For the year, [1, 1] gives 年柱甲子, [1, 0] gives 年干甲, [0, 1]
 * gives 年支子, and [0, 0] an empty text that `search` filters out.
 */
function wordOf([stem, branch]: Pillar, place: number) {
  const name = NAMES[place];
  if (stem && branch) return name + STEMS[stem - 1] + BRANCHES[branch - 1];
  if (stem) return `${name[0]}干${STEMS[stem - 1]}`;
  return branch ? `${name[0]}支${BRANCHES[branch - 1]}` : '';
}

/** Puts the pillars of an earlier search back on the wheels. */
const pillarsIn = (features: string): readonly Pillar[] =>
  NAMES.map(name => {
    // Takes what follows the pillar's word up to the next space, so 年柱甲子 yields 甲子 and then [1,
    // 1]. Without a match `signs` is empty, `findIndex` gives -1, and the added one makes it 0,
    // the open place.
    const [, signs = ''] = new RegExp(`${name[0]}[柱干支](\\S+)`).exec(features) ?? [];
    const place = (list: readonly string[]) => list.findIndex(sign => signs.includes(sign)) + 1;
    return [place(STEMS), place(BRANCHES)];
  });

/** Describes the eight signs that somebody looks for. */
export function BzChooseFeatures() {
  const {features: before = '', sex: sexBefore = 0} = usePageData<'bzChooseFeatures'>();
  const [sex, setSex] = useState(sexBefore);
  const [pillars, setPillars] = useState(() => pillarsIn(before));
  const pick = (place: number) =>
    WheelSheet.show({
      title: NAMES[place],
      columns: () => columns,
      picked: pillars[place],
      onPicker: ([stem, branch]) =>
        setPillars(pillars.map((pillar, index) => (index === place ? ([stem, branch] as const) : pillar))),
    });
  const search = () => {
    // The space between the words is what `pillarsIn` relies on. The sex alone does not make a
    // search, since it is not part of `features`.
    const features = pillars.map(wordOf).filter(Boolean).join(' ');
    if (!features) return Log.warn('先选一个天干或地支');
    void gotoCheck('searchResult', undefined, {features, ...sexQuery(sex), paipanTypeId: PaiPanTypeId.bz});
  };
  // A row already has the pillar as its title, so its value drops the leading 年柱 and the like; 年干甲
  // is kept whole, because it tells which of the two signs is meant.
  return (
    <Page
      title="八字案例"
      footer={
        <Buttons>
          <Button kind="plain" onPress={() => setPillars([open, open, open, open])}>
            重置
          </Button>
          <Button onPress={search}>搜索案例</Button>
        </Buttons>
      }
    >
      <Card>
        <View style={styles.line}>
          <AdaptorText style={styles.label}>性别</AdaptorText>
          <Segments names={['不限', '男', '女']} chosen={sex} onChoose={setSex} />
        </View>
      </Card>
      <Rows>
        {pillars.map((pillar, place) => (
          <Row
            key={NAMES[place]}
            title={NAMES[place]}
            value={wordOf(pillar, place).replace(/^.柱/, '') || '不限'}
            onPress={() => pick(place)}
          />
        ))}
      </Rows>
    </Page>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  label: {fontSize: type.body, color: colours.ink},
});
