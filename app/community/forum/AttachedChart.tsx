/*
 * Shows a chart attached to a topic as a row that opens it and, for the first one, the whole
 * figure below. isDrawn decides whether there is anything to draw, and the margin tab for charts
 * uses the same test. The figure's code is imported lazily and the figure loads its own data, so
 * FigureWaiting stands there meanwhile.
 */
import {StyleSheet, View} from 'react-native';
import {ChartRow, isQmPaiPan, PaiPanService} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {lazyPage} from '../../ground/shell/pages.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {FigureWaiting} from './FigureWaiting.tsx';
import type {Topic} from './records.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

/**
 * Taken from the topic's record, so that it follows any change there.
 */
type Chart = Topic['firstPost']['contentPaipan'][number];

/**
 * The dynamic import keeps the plates and result views out of what this module needs at once.
 */
const AttachedFigure = lazyPage(() => import('./AttachedFigure.tsx'), 'AttachedFigure');

/** Six lines, nine palaces, and the pillars of a birth. */
export const isDrawn = ({figure, pillars, paiPanTypeId}: Chart) =>
  Boolean(figure || pillars || isQmPaiPan(paiPanTypeId));

/** A chart that stands below a topic. The only one, or the first, is drawn whole: the text speaks of its lines. */
export const AttachedChart = ({chart, isFirst}: {chart: Chart; isFirst: boolean}) => {
  // A topic with two births shows the first with its pillars drawn in the figure, and the second
  // as a row with the pillars in words. The words are left out for the first, where they would
  // stand there twice. The link to the readings depends on `figure` alone, whether the chart is
  // first or not.
  const {id: paiPanId, shareKey, figure, pillars} = chart;
  return (
    <View style={styles.chart}>
      <ChartRow chart={chart} onPress={() => void PaiPanService.goPaiPanPage(paiPanId, shareKey)}>
        {pillars !== '' && !isFirst && <AdaptorText style={styles.pillars}>{pillars}</AdaptorText>}
        {figure && (
          <Press reach={10} style={styles.readings} onPress={() => void gotoNamed('bigDataPage', {paiPanId, shareKey})}>
            <AdaptorText style={[styles.readingsText, {color: colours.accentStrong}]}>看卦理推演</AdaptorText>
          </Press>
        )}
      </ChartRow>
      {isDrawn(chart) && isFirst && (
        <Meanwhile fallback={<FigureWaiting />}>
          <AttachedFigure chart={chart} />
        </Meanwhile>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  chart: {marginTop: 12, borderRadius: space.radius, backgroundColor: colours.ground, overflow: 'hidden'},
  readings: {alignSelf: 'flex-start', marginTop: 6},
  pillars: {marginTop: 4, fontSize: type.text, lineHeight: 24, color: colours.ink},
  readingsText: {fontSize: type.side},
});
