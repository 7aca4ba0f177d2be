/*
 * Fetches the guide for the kind of question a chart was cast for, and offers its first entry as a
 * row that opens the page named there.
 */
import {useEffect, useState} from 'react';
import {GuideMeasureController, type PaiPanPage} from '../paipan/index.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {gotoNamed} from '../../ground/shell/powers.ts';

type Entry = Awaited<ReturnType<typeof GuideMeasureController.getDataByType1IdAndType2Id>>;

/** Invites who reads somebody's question to ask one of the same kind. */
export function AskToo({paipan: {type1, type1Name}}: Pick<PaiPanPage, 'paipan'>) {
  const [entry, setEntry] = useState<Entry>();
  useEffect(() => void GuideMeasureController.getDataByType1IdAndType2Id(type1).then(setEntry), [type1]);
  const [first] = entry?.guide ?? [];
  // Covers both the wait for the answer and a guide without entries: no row is drawn.
  if (!first) return null;
  const open = () => void gotoNamed(first.pageName, first.pageData).catch(() => {});
  return <Row title="我也要问" value={type1Name} onPress={open} />;
}
