/*
 * Picks the drawing of a chart by its paiPanTypeId. ChartBody puts the question's head above it,
 * while Figure can also be used alone. Figure asks the type tests one after another and returns at
 * the first that holds, so a new type needs its own branch before the closing null.
 */
import {StyleSheet, View} from 'react-native';
import type {QimenGuaxiang} from '../../../../almanac/qimen/index.ts';
import {isLyPaiPan, isOfBirth, isQmPaiPan, isXsPaiPan, type PaiPanPage} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {PicturesView} from '../../../ground/kit/PicturesView.tsx';
import {BirthFigure} from '../../births/index.ts';
import {useScreen} from '../../../ground/shell/screen.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {XsPaiPanUtil} from '../../pictures/index.ts';
import {QimenPlate} from '../../qimen/index.ts';
import {LyGuaxiang} from '../guaxiang/LyGuaxiang.tsx';
import {QuestionHead} from '../QuestionHead.tsx';

/** The further fields of a picture record: a house has its direction and its age. */
type PictureRecord = {input1?: string[]; direction?: string; completeTime?: string};

/** Masters see that it wasn't forgotten. */
const UNKNOWN = '不清楚';

/** A whole chart of any type, below its question. */
export const ChartBody = ({data}: {data: PaiPanPage}) => (
  <>
    <QuestionHead data={data} question={false} />
    <View style={styles.figure}>
      <Figure data={data} />
    </View>
  </>
);

/** What is drawn for its type. */
export function Figure({data, isSilent}: {data: PaiPanPage; isSilent?: boolean}) {
  // Stands before the branches, though only pictures use the width: React needs the same hooks in
  // the same order on each render.
  const {width} = useScreen();
  const {paipan, guaxiang} = data;
  const {paiPanTypeId} = paipan;
  if (isLyPaiPan(paiPanTypeId)) return <LyGuaxiang Data={guaxiang} paipanId={paipan.id} />;
  if (isOfBirth(paiPanTypeId)) return <BirthFigure data={data} canMove />;
  // Only this plate is told isSilent; the other figures ignore it.
  if (isQmPaiPan(paiPanTypeId)) return <QimenPlate chart={guaxiang as unknown as QimenGuaxiang} isSilent={isSilent} />;
  if (isXsPaiPan(paiPanTypeId)) {
    const {input1 = [], direction, completeTime} = paipan as PictureRecord;
    // An empty string counts as unknown, too. The differing prefixes keep the lines unique as
    // keys, even when both end in UNKNOWN.
    const house = XsPaiPanUtil.isHuXing(paipan.type2)
      ? [`朝向：${direction || UNKNOWN}`, `建成时间：${completeTime || UNKNOWN}`]
      : [];
    // Leaves out the padding on both sides, which the folding card also sets around its chart: a
    // width of 390 with a padding of 16 would give 358.
    const room = width - 2 * space.padding;
    return (
      <>
        {house.map(line => (
          <AdaptorText key={line} style={styles.house}>
            {line}
          </AdaptorText>
        ))}
        {/* The operator has removed them. */}
        {!input1.length && <AdaptorText style={styles.house}>内容已不可见</AdaptorText>}
        <PicturesView sources={PicturesView.formatResource(input1, PicturesView.BROWSE_TYPE.PICTURE)} maxWidth={room} />
      </>
    );
  }
  // A type that no test knows draws nothing, and the question's head still stands.
  return null;
}

const styles = StyleSheet.create({
  figure: {marginTop: 12},
  house: {fontSize: type.text, lineHeight: 22, color: colours.ink},
});
