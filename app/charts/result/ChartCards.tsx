import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import {ChartTools} from './ChartTools.tsx';
import {LyGuaxiang} from './guaxiang/LyGuaxiang.tsx';
import {Pillars} from './guaxiang/Pillars.tsx';
import {missingOf} from './info/about.ts';
import {showCompletePanDataModal} from './question/CompletePanDataModal.tsx';
import {QuestionHead} from './QuestionHead.tsx';
import type {ResultPageHandler} from './ResultPageHandler.ts';

/** A chart with whose it is, what was asked and when, and the ways to look at it. */
export const ChartCards = observer(function ChartCards({page}: {page: ResultPageHandler}) {
  const {guaxiang} = page.data;
  return (
    <>
      <Card style={styles.head}>
        <QuestionHead data={page.data}>
          <Complete page={page} />
        </QuestionHead>
        <View style={styles.pillars}>
          <Pillars guaxiang={guaxiang} />
        </View>
      </Card>
      <Card style={styles.chart}>
        <LyGuaxiang Data={guaxiang} paipanId={page.paipanId} pillars={false} />
        {!page.isPictured && (
          <ChartTools
            guaxiang={guaxiang}
            paipanId={page.paipanId}
            copyPaiPanInfo={page.copyPaiPanInfo}
            snapShotAndShare={page.snapShotAndShare}
          />
        )}
      </Card>
    </>
  );
});

/** Lets the owner of a saved chart add what its question lacks. */
const Complete = observer(function Complete({page}: {page: ResultPageHandler}) {
  const {isSave, isOwner, paipan} = page;
  const missing = missingOf(paipan);
  if (!isSave || !isOwner || !missing.length) return null;
  return (
    <Press reach={12} onPress={() => showCompletePanDataModal(paipan)}>
      <AdaptorText style={styles.complete}>补充{missing.join('、')}</AdaptorText>
    </Press>
  );
});

const styles = StyleSheet.create({
  head: {paddingHorizontal: space.margin, paddingVertical: 14},
  pillars: {marginTop: 12},
  complete: {fontSize: type.side, lineHeight: 20, color: colours.accentStrong},
  chart: {padding: space.margin},
});
