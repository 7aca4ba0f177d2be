/*
 * Builds a search for hexagram charts out of choices, either for each of the six lines or for each
 * of the six relations. All choices live in the shared `caseSearch`, so they outlast the page; the
 * components here read from it and write back through its methods. Its `text` is derived from the
 * choices and shown in the search field, where it can be overwritten by hand. On submit the
 * `query` made from that text goes to the result page.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {
  LINE_BRANCHES,
  LINE_NAMES,
  MOVING_WORDS,
  RELATIONS,
  SPIRITS,
  WORLD_WORDS,
} from '../../../almanac/liuyao/features.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {Log} from '../../ground/shell/Log.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {divineNameData} from '../paipan/index.ts';
import {caseSearch, type Wish} from './CaseSearch.ts';
import {chooseType} from './chooseType.ts';

const ANY = '不限';

/** Describes the chart that somebody looks for, line by line or by the six relations. */
export const DescribeCase = observer(function DescribeCase() {
  // Brings back the form that was last used. `void` matters, as an effect may return nothing but a
  // cleanup function, not a promise.
  useEffect(() => void caseSearch.recallForm(), []);
  const {byLine, typeName, main, changed, text} = caseSearch;
  // Checks one condition after another: login, category, then features. Without a category it
  // opens the choice and hands itself over as the callback, so the whole check runs again from the
  // top.
  const submit = async () => {
    if (!(await loggedIn('登录后按卦象找案例'))) return;
    // Read from the store only after the wait for the login, so that the search uses the choices
    // as they are now and not as they were at the last render.
    const {type1, missing, query} = caseSearch;
    if (!type1) return chooseType(() => void submit());
    if (missing) return Log.warn(missing);
    void gotoCheck('searchResult', undefined, query);
  };
  // The switch between 六爻 and 八字 always stands at the first, as the second is a page of its own;
  // `at &&` keeps a press on the first from going anywhere.
  return (
    <Page
      title="按卦象找"
      right={<TitleButton onPress={() => caseSearch.switchForm()}>{byLine ? '按六亲选' : '按六爻选'}</TitleButton>}
      footer={
        <Buttons>
          <Button kind="plain" onPress={() => caseSearch.reset()}>
            重置
          </Button>
          <Button onPress={submit}>搜索案例</Button>
        </Buttons>
      }
    >
      <View style={styles.kinds}>
        <Segments
          onGround
          names={['六爻', '八字']}
          chosen={0}
          onChoose={at => at && void gotoCheck('bzChooseFeatures')}
        />
      </View>
      <Rows>
        <Row title="类别" value={typeName || '请选择'} onPress={() => chooseType()} />
        <Row title="主卦" value={main || ANY} onPress={() => chooseHexagram('main')} />
        <Row title="变卦" value={changed || ANY} onPress={() => chooseHexagram('changed')} />
      </Rows>
      {byLine ? <Lines /> : <Relations />}
      <Card>
        <SectionHead title="搜索词" note="随选择生成，也可以自己写" />
        <Field
          multiline
          maxLength={300}
          placeholder="例如：官鬼持世，官鬼发动，化进神"
          value={text}
          onChangeText={written => caseSearch.write(written)}
        />
      </Card>
    </Page>
  );
});

/**
 * Picks a hexagram by its palace on two wheels and stores its name, or an empty text for none.
 */
function chooseHexagram(place: 'main' | 'changed') {
  // A palace with a single open entry is put in front, so that "no hexagram" has a place on both
  // wheels. An empty choice is looked up as 不限 and found at [0, 0].
  const palaces = [{gongName: ANY, gongValue: [{name: ANY, value: ''}]}, ...divineNameData];
  const chosen = caseSearch[place] || ANY;
  const palace = palaces.findIndex(({gongValue}) => gongValue.some(({name}) => name === chosen));
  WheelSheet.show({
    title: place === 'main' ? '主卦' : '变卦',
    // The second wheel depends on the first: its rows are worked out anew from the palace at place
    // `at`.
    columns: ([at]) => [
      {label: '宫', rows: palaces.map(({gongName}) => gongName)},
      {label: '卦名', rows: palaces[at].gongValue.map(({name}) => name)},
    ],
    picked: [palace, palaces[palace].gongValue.findIndex(({name}) => name === chosen)],
    // Place 0 is the added palace. It must be stored as an empty text, since its label would
    // otherwise turn up as a hexagram name in the search words.
    onPicker: ([at, below]) => caseSearch.chooseHexagram(place, at ? palaces[at].gongValue[below].name : ''),
  });
}

/** One choice of each stands in the line's own cell, the rest behind the last one. */
const cells = [
  {key: 'spirit', title: '六神', words: SPIRITS},
  {key: 'relation', title: '六亲', words: RELATIONS},
  {key: 'branch', title: '地支', words: LINE_BRANCHES},
] as const;
/**
 * `sign` is what the ring shows, `word` what is stored among the words of the line and ends up in
 * the search text.
 */
const marks = [
  {sign: '世', word: '持世'},
  {sign: '应', word: '持应'},
] as const;
/**
 * Widened to plain strings, so that `includes` accepts any word of a wish and not just these two.
 */
const MARKED: readonly string[] = marks.map(({word}) => word);

/**
 * The table of the six lines: a header and one `Line` for each name. When signs are spelled out,
 * the header loses its empty corner and the 世应 column, because each line then puts its name and
 * marks in a row above the cells.
 */
const Lines = observer(function Lines() {
  const isSpelled = spellsSigns();
  return (
    <Card style={styles.lines}>
      <View style={styles.line}>
        {!isSpelled && <AdaptorText style={styles.name}> </AdaptorText>}
        {[...cells.map(({title}) => title), '动静'].map(title => (
          <AdaptorText key={title} style={[styles.cell, styles.small, isSpelled && styles.spelled]}>
            {title}
          </AdaptorText>
        ))}
        {!isSpelled && <AdaptorText style={[styles.marks, styles.small]}>世应</AdaptorText>}
      </View>
      {LINE_NAMES.map(name => (
        <Line key={name} name={name} wish={caseSearch.lines[name]} />
      ))}
    </Card>
  );
});

const Line = observer(function Line({name, wish}: {name: string; wish: Wish}) {
  // The two marks have rings of their own, so they are left out of the text of the 动静 cell,
  // although all of them are kept in the same `words`.
  const others = wish.words.filter(word => !MARKED.includes(word));
  const choices = (
    <>
      {cells.map(({key, title, words}) => (
        <Cell
          key={key}
          label={`${name}，${title}`}
          text={wish[key]}
          onPress={() => chooseWord(name, key, title, words)}
        />
      ))}
      <Cell label={`${name}，动静`} text={others.join('、')} onPress={() => chooseWords(name)} />
    </>
  );
  // Words need the whole width for themselves.
  const isSpelled = spellsSigns();
  // The same `choices` are placed once: beside the name if signs stay short, or in a second row
  // across the full width if they are spelled out.
  return (
    <>
      <View style={styles.line}>
        <AdaptorText style={[styles.name, isSpelled && styles.cell]}>{name}</AdaptorText>
        {!isSpelled && choices}
        <View style={[styles.row, !isSpelled && styles.marks]}>
          {marks.map(({sign, word}) => {
            // Pressing the ring goes through `mark`, not `wish`, because a mark set on one line
            // has to vanish from the other five.
            const on = wish.words.includes(word);
            return (
              <Press
                key={sign}
                role="checkbox"
                aria-checked={on}
                aria-label={name + word}
                style={styles.mark}
                onPress={() => caseSearch.mark(name, word)}
              >
                <View
                  style={[
                    styles.ring,
                    on && {backgroundColor: colours.accentStrong, borderColor: colours.accentStrong},
                  ]}
                >
                  <AdaptorText style={[styles.sign, on && styles.on]}>{sign}</AdaptorText>
                </View>
              </Press>
            );
          })}
        </View>
      </View>
      {isSpelled && <View style={styles.line}>{choices}</View>}
    </>
  );
});

/**
 * Each cell can be pressed half a gap beyond its sides, so the areas of two neighbours, 2 and 2,
 * fill the gap of 4 without overlapping. `GAP` is declared further down, which works because it is
 * read only when a cell is drawn.
 */
const Cell = ({label, text, onPress}: {label: string; text: string; onPress(): void}) => (
  <Press
    aria-label={`${label}：${text || ANY}`}
    reach={{top: 4, bottom: 4, left: GAP / 2, right: GAP / 2}}
    style={[styles.cell, styles.box, !!text && {backgroundColor: colours.accentSoft}]}
    onPress={onPress}
  >
    <AdaptorText
      numberOfLines={1}
      style={[styles.word, spellsSigns() && styles.spelled, !!text && {color: colours.accentStrong, fontWeight: '600'}]}
    >
      {text || ANY}
    </AdaptorText>
  </Press>
);

/**
 * Chooses the one word that a line may have for spirit, relation or branch. The open entry has an
 * empty value, and storing that takes the word away.
 */
function chooseWord(subject: string, key: 'spirit' | 'relation' | 'branch', title: string, words: readonly string[]) {
  pickOption({
    title: `${subject} · ${title}`,
    data: [{name: ANY, value: ''}, ...words],
    value: caseSearch.wishes[subject][key],
    // Only the named key is changed; `wish` keeps the others and drops a text written by hand, so
    // the search field shows the generated words again.
    onChange: word => caseSearch.wish(subject, {[key]: word}),
  });
}

const chooseWords = (subject: string) => void showSheet(<WordsSheet subject={subject} />);

/** The words of one line or relation. They count when they are confirmed. */
function WordsSheet({subject}: {subject: string}) {
  // Taken before the sheet closes, so that the confirmed wish is stored through the callback of
  // `close`.
  const overlay = useOverlay();
  const isLine = caseSearch.byLine;
  // A draft of the wish. Chips change only this copy, so closing the sheet without confirming
  // leaves the store as it was.
  const [wish, setWish] = useState(caseSearch.wishes[subject]);
  // The line that holds the world has its own mark beside it.
  const world = isLine ? WORLD_WORDS.filter(word => word !== '持世' && word !== '临世') : WORLD_WORDS;
  // Adds the word at the end or takes it out. The rest of `words` is kept, including a mark such
  // as 持世 that has no chip in the sheet of a line.
  const toggle = (word: string) => {
    const {words} = wish;
    setWish({...wish, words: words.includes(word) ? words.filter(other => other !== word) : [...words, word]});
  };
  // The chips work with places, so the chosen words are turned into their indexes in this group,
  // and a pressed index back into its word. Words of other groups are ignored here but stay in the
  // draft.
  const group = (title: string, words: readonly string[]) => (
    <>
      <SectionHead title={title} />
      <Chips
        names={words}
        chosen={words.flatMap((word, index) => (wish.words.includes(word) ? [index] : []))}
        onChoose={index => toggle(words[index])}
      />
    </>
  );
  // Confirming writes the whole draft back under its subject. The spirits are offered only for a
  // relation, as a line has a cell for them; there a second press on the same spirit clears it,
  // and with none chosen the index -1 lights no chip.
  return (
    <Sheet title={subject} action="完成" onAction={() => overlay.close(() => caseSearch.wish(subject, wish))}>
      {group('动静', MOVING_WORDS)}
      {group('与世爻的关系', world)}
      {!isLine && (
        <>
          <SectionHead title="六神" />
          <Chips
            names={SPIRITS}
            chosen={[SPIRITS.findIndex(spirit => spirit === wish.spirit)]}
            onChoose={index => setWish({...wish, spirit: wish.spirit === SPIRITS[index] ? '' : SPIRITS[index]})}
          />
        </>
      )}
    </Sheet>
  );
}

/**
 * One row for each relation, all of its features being chosen in a single sheet. With 持世 chosen in
 * the row 官鬼, the search text gains 官鬼持世.
 */
const Relations = observer(function Relations() {
  return (
    <Rows>
      {RELATIONS.map(name => {
        // Spirit and words are all that the sheet can set for a relation, so they are all that the
        // row has to show.
        const {spirit, words} = caseSearch.relations[name];
        const chosen = [spirit, ...words].filter(Boolean).join('、');
        return <Row key={name} title={name} value={chosen || ANY} onPress={() => chooseWords(name)} />;
      })}
    </Rows>
  );
});

/** Between what can be pressed in a line. */
const GAP = 4;

/**
 * The header and the lines share `name`, `cell` and `marks`, which keeps their columns in step.
 * `marks` is two touch widths wide, and its `columnGap` of 0 overrides that of `row`, so it has to
 * come after it in the style list.
 */
const styles = StyleSheet.create({
  kinds: {alignItems: 'center', paddingTop: space.margin},
  small: {fontSize: type.side, color: colours.soft, textAlign: 'center'},
  spelled: {fontSize: type.caption},
  lines: {gap: GAP, paddingHorizontal: 10},
  line: {flexDirection: 'row', alignItems: 'center', gap: GAP},
  name: {width: 40, fontSize: type.text, color: colours.ink},
  cell: {flex: 1, minWidth: 0},
  box: {
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: colours.ground,
  },
  word: {fontSize: type.side, color: colours.soft},
  row: {flexDirection: 'row', columnGap: GAP},
  marks: {width: 2 * space.touch, columnGap: 0},
  mark: {alignItems: 'center'},
  ring: {
    minWidth: 31,
    height: 31,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: colours.outline,
  },
  sign: {fontSize: type.side, color: colours.soft},
  on: {color: colours.onStrong, fontWeight: '600'},
});
