/*
 * Fetches one proven answer for a chart's category and shows it as a card: the question, the
 * answer and what the asker said afterwards. The card takes no room until a reply with an answer
 * has arrived, so a page can include it without checking first.
 */
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {CompactFloor} from '../result/index.ts';
import {openCase} from './openCase.ts';

type Proven = Reply<'paipanFeaturesAction', 'getProvenAnswer'>['proven'];
/**
 * Given to both floors, the answer and the outcome alike.
 */
const LINES = 5;

/** An answer to a question like this one that came true; nothing where there is none yet. */
export function ProvenAnswer({chart: {id: paipanId, type1}}: {chart: {id: number; type1: number}}) {
  const [proven, setProven] = useState<Proven>();
  // Depends on the two numbers and not on the chart object, so a parent that passes a new object
  // with the same id and type1 causes no second request.
  useEffect(() => {
    // A failed request is swallowed on purpose of the empty handler: proven keeps its value, and
    // no error reaches the page.
    ask('paipanFeaturesAction', 'getProvenAnswer', {type1, paipanId}).then(
      reply => setProven(reply.proven),
      () => {},
    );
  }, [paipanId, type1]);
  if (!proven) return null;
  // paipanId is left out here because that name already means the chart on the page. The link
  // below needs proven.paipanId, the case the answer came from.
  const {desc, content, outcome, user} = proven;
  return (
    <Card>
      <SectionHead title="同类占问，大师这样断" more="看原盘" onMore={() => void openCase(proven.paipanId)} />
      <AdaptorText byPeople style={styles.question}>
        {desc}
      </AdaptorText>
      <CompactFloor user={user} lines={LINES}>
        {content}
      </CompactFloor>
      <CompactFloor title="求测人后来说" lines={LINES}>
        {outcome}
      </CompactFloor>
    </Card>
  );
}

const styles = StyleSheet.create({
  question: {marginTop: 4, marginBottom: 6, fontSize: type.text, lineHeight: 22, color: colours.soft},
});
