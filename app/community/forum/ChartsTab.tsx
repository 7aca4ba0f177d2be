/*
 * Offers a tab in the margin that opens a topic's charts in a sheet. Unlike the row below a topic,
 * which draws only the first chart, the sheet draws all that pass isDrawn, and each figure loads
 * its own data.
 */
import Hexagram from 'lucide-react-native/icons/text-align-justify';
import {MarginTab} from '../../ground/kit/MarginTab.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {lazyPage} from '../../ground/shell/pages.ts';
import {isDrawn} from './AttachedChart.tsx';
import {FigureWaiting} from './FigureWaiting.tsx';
import type {Topic} from './records.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

const AttachedFigure = lazyPage(() => import('./AttachedFigure.tsx'), 'AttachedFigure');

/** Replies speak of the lines of a topic's charts, which have scrolled away by then. */
export function ChartsTab({charts}: {charts: Topic['firstPost']['contentPaipan']}) {
  // Charts with nothing to draw are left out. If none remains there is no tab, so the sheet can't
  // open empty.
  const drawn = charts.filter(isDrawn);
  if (!drawn.length) return null;
  const open = () =>
    showSheet(
      <Sheet choices flush={false} title="排盘">
        <Meanwhile fallback={<FigureWaiting />}>
          {drawn.map(chart => (
            <AttachedFigure key={chart.id} chart={chart} />
          ))}
        </Meanwhile>
      </Sheet>,
    );
  return <MarginTab name="看盘" icon={Hexagram} onPress={() => void open()} />;
}
