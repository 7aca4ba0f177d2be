import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {ask} from '../../ground/network/ask.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {CompactFloor} from '../../community/question/index.ts';
import type {FoundChart} from './FoundCharts.ts';
import {openCase} from './openCase.ts';

const FEW = 5;
const LINES = 5;

type Props = {chart: {id: number; type1: number; paiPanTypeId: number}};

/** An answer to a question like this one that turned out right; nothing where there is none yet. */
export function ProvenAnswer({chart: {id: paipanId, type1: selectedType1, paiPanTypeId: paipanTypeId}}: Props) {
  const [found, setFound] = useState<FoundChart>();
  useEffect(() => {
    const latest = {features: '', selectedType1, paipanId, paipanTypeId, limit: FEW};
    ask('paipanFeaturesAction', 'similarPaipan', latest).then(
      ({resultData}) => setFound(resultData.similarPaipanList.find(({paipan}) => paipan.stickyizeReplys.length)),
      () => {},
    );
  }, [paipanId, selectedType1, paipanTypeId]);
  if (!found) return null;

  const {id, desc, stickyizeReplys, unifyFb} = found.paipan;
  const [{user, contentText}] = stickyizeReplys;
  return (
    <Card>
      <SectionHead title="同类占问，大师这样断" more="看原盘" onMore={() => void openCase(id)} />
      <AdaptorText byPeople style={styles.question}>
        {desc}
      </AdaptorText>
      <CompactFloor user={user} lines={LINES}>
        {contentText}
      </CompactFloor>
      {unifyFb.length > 0 && <CompactFloor title="卦主后来说">{unifyFb[0].content}</CompactFloor>}
    </Card>
  );
}

const styles = StyleSheet.create({
  question: {marginTop: 4, marginBottom: 6, fontSize: type.text, lineHeight: 22, color: colours.soft},
});
