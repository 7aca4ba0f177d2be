/*
 * Draws one row that leads to the reading of a given chart, with that reading's first line as its
 * note, or, without a chart, to the page for entering a birth.
 */
import ScrollText from 'lucide-react-native/icons/scroll-text';
import {useEffect, useState} from 'react';
import {Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';

/** In the boards of somebody's birth: what is read from their own chart, or the way to one. */
export function OwnReading({chartId: paiPanId}: {chartId: number | undefined}) {
  // Undefined while loading, after a failure and when the list of readings is empty; the row then
  // shows its standing note.
  const [first, setFirst] = useState<string>();
  // An id of 0 counts as none, here and in `open`, so nothing is asked for it.
  useEffect(() => {
    if (!paiPanId) return;
    ask('publicPaiPan', 'getBigDataList', {paiPanId}).then(
      ({bigDataList: [reading]}) => setFirst(reading?.srcTrueResult.split('\n')[0]),
      () => {},
    );
  }, [paiPanId]);
  const open = () =>
    paiPanId ? void gotoNamed('bigDataPage', {paiPanId}) : void gotoCheck('birthPage', undefined, {keeps: true});
  return (
    <Rows>
      <Row
        icon={<Disc icon={ScrollText} kind="accent" />}
        title={paiPanId ? '我的命盘推演' : '排出我的八字'}
        note={paiPanId ? (first ?? '看看命里说了什么') : '存下命盘，这里就有它的推演'}
        noteLines={2}
        onPress={open}
      />
    </Rows>
  );
}
