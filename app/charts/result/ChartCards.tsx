import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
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

type Props = {
  page: ResultPageHandler;
  /** Between the question and the lines. */
  children?: ReactNode;
};

/** A chart with its owner, the question and its time, and the ways to look at it. */
export const ChartCards = observer(function ChartCards(props: Props) {
  return (
    <Card style={[styles.card, props.page.isPictured && styles.pictured]}>
      <WholeChart {...props} />
    </Card>
  );
});

type WholeProps = Props & {
  /** False below a title that says it already. */
  question?: boolean;
};

/** The same where a card or a fold is there already. */
export const WholeChart = observer(function WholeChart({page, question, children}: WholeProps) {
  const {guaxiang} = page.data;
  return (
    <>
      <QuestionHead data={page.data} question={question}>
        <Complete page={page} />
      </QuestionHead>
      <View style={styles.between}>{children}</View>
      <View style={styles.pillars}>
        <Pillars guaxiang={guaxiang} />
      </View>
      <LyGuaxiang Data={guaxiang} paipanId={page.paipanId} pillars={false} stars={page.isPictured} />
      {!page.isPictured && (
        <ChartTools
          guaxiang={guaxiang}
          paipanId={page.paipanId}
          copyPaiPanInfo={page.copyPaiPanInfo}
          snapShotAndShare={page.snapShotAndShare}
        />
      )}
    </>
  );
});

/** Lets the owner of a saved chart add what its question lacks. */
const Complete = observer(function Complete({page}: Pick<Props, 'page'>) {
  const {isSave, isOwner, paipan} = page;
  const missing = missingOf(paipan);
  if (!isSave || !isOwner || !missing.length) return null;
  return (
    <Press reach={12} onPress={() => showCompletePanDataModal(paipan)}>
      <AdaptorText style={[styles.complete, {color: colours.accentStrong}]}>补充{missing.join('、')}</AdaptorText>
    </Press>
  );
});

const styles = StyleSheet.create({
  card: {paddingHorizontal: space.margin, paddingTop: 14, paddingBottom: 0},
  pictured: {paddingBottom: 14},
  // Takes back the margins of the cards that stand there.
  between: {marginHorizontal: -space.margin},
  pillars: {
    marginTop: 10,
    marginBottom: 8,
    paddingBottom: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  complete: {fontSize: type.side, lineHeight: 20},
});
