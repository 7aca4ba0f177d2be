/*
 * Draws one found case as a chart row with up to two short texts below: a reply, and what happened
 * afterwards. Pressing it opens the case by the id of its row.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {shortDate} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {ChartRow} from '../paipan/index.ts';
import type {FoundChart} from './FoundCharts.ts';
import {openCase} from './openCase.ts';

/** A case at a glance: the question, what a master read from its chart, and what came of it. */
export function CaseRow({found: {row, paipan}}: {found: FoundChart}) {
  // A reply with a recorded outcome is preferred to an earlier one without. If none has one the
  // first reply is taken, and with no replies `answer` is undefined.
  const answer = paipan.stickyizeReplys.find(each => each.outcome) ?? paipan.stickyizeReplys.at(0);
  // `||` passes over an empty outcome too, and falls back to the first entry of `unifyFb`. If that
  // is absent as well, the second text is left out.
  const outcome = answer?.outcome || paipan.unifyFb.at(0)?.content;
  return (
    <ChartRow
      strong
      chart={row}
      notes={[paipan.sexName, shortDate(paipan.theTime.slice(0, 10))]}
      onPress={() => void openCase(row.id)}
    >
      <View style={styles.told}>
        {answer && <Told by={answer.user.name}>{answer.contentText}</Told>}
        {!!outcome && <Told by="后来">{outcome}</Told>}
      </View>
    </ChartRow>
  );
}

const Told = ({by, children}: {by: string; children: string}) => (
  <AdaptorText byPeople numberOfLines={3} style={styles.text}>
    <AdaptorText style={styles.by}>{by}</AdaptorText>
    {`  ${children}`}
  </AdaptorText>
);

const styles = StyleSheet.create({
  told: {gap: 4, marginTop: 8},
  text: {fontSize: type.text, lineHeight: 23, color: colours.ink},
  by: {color: colours.soft},
});
