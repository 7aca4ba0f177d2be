import {StyleSheet, View} from 'react-native';
import type {QimenGuaxiang} from '../../../../almanac/qimen/index.ts';
import {isBzPaiPan, isLyPaiPan, isQmPaiPan, isXsPaiPan, isZwPaiPan, type PaiPanPage} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {PicturesView} from '../../../ground/kit/PicturesView.tsx';
import {BirthFigure} from '../../births/index.ts';
import {useScreen} from '../../../ground/shell/screen.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {showCalendarModal} from '../../calendar/index.ts';
import {XsPaiPanUtil} from '../../pictures/index.ts';
import {QimenPlate} from '../../qimen/index.ts';
import {BzMingzhuInfo} from '../BzMingzhuInfo.tsx';
import {LyGuaxiang} from '../guaxiang/LyGuaxiang.tsx';
import {PaiPanInfo} from '../info/PaiPanInfo.tsx';
import {UserInfo} from '../UserInfo.tsx';

/** A chart of any type. */
export type FoldData = PaiPanPage & {
  /** A four-pillars chart of two people */
  isHePan?: boolean;
};

/** The further fields of a picture record: a house has its direction and its age. */
type PictureRecord = {input1?: string[]; direction?: string; completeTime?: string};

/** Masters see that it wasn't forgotten. */
const UNKNOWN = '不清楚';

/** A whole chart of any type, below its question. */
export function ChartBody({data}: {data: FoldData}) {
  const {paipan, guaxiang, isHideGZInfo} = data;
  return (
    <>
      <UserInfo paipan={paipan} isHideGZInfo={isHideGZInfo} />
      {isQmPaiPan(paipan.paiPanTypeId) && (
        <View style={styles.moment}>
          <PaiPanInfo paipan={paipan} guaxiang={guaxiang} isHideGZInfo={isHideGZInfo} question={false} />
        </View>
      )}
      <Figure data={data} />
    </>
  );
}

export function Figure({data, isSilent}: {data: FoldData; isSilent?: boolean}) {
  const {width} = useScreen();
  const {paipan, guaxiang, isHideGZInfo, isHePan} = data;
  const {paiPanTypeId} = paipan;
  if (isLyPaiPan(paiPanTypeId)) {
    return (
      <>
        <PaiPanInfo paipan={paipan} guaxiang={guaxiang} isHideGZInfo={isHideGZInfo} question={false} />
        <View style={styles.chart}>
          <LyGuaxiang Data={guaxiang} paipanId={paipan.id} />
        </View>
      </>
    );
  }
  if (isBzPaiPan(paiPanTypeId) || isZwPaiPan(paiPanTypeId)) {
    return (
      <>
        {!isHePan && <BzMingzhuInfo data={data} showCalendar={() => void showCalendarModal({date: paipan.theTime})} />}
        <BirthFigure data={data} />
      </>
    );
  }
  if (isQmPaiPan(paiPanTypeId)) return <QimenPlate chart={guaxiang as unknown as QimenGuaxiang} isSilent={isSilent} />;
  if (isXsPaiPan(paiPanTypeId)) {
    const {input1 = [], direction, completeTime} = paipan as PictureRecord;
    const house = XsPaiPanUtil.isHuXing(paipan.type2)
      ? [`朝向：${direction || UNKNOWN}`, `建成时间：${completeTime || UNKNOWN}`]
      : [];
    const room = width - 2 * space.padding;
    return (
      <>
        {house.map(line => (
          <AdaptorText key={line} style={styles.house}>
            {line}
          </AdaptorText>
        ))}
        <PicturesView sources={PicturesView.formatResource(input1, PicturesView.BROWSE_TYPE.PICTURE)} maxWidth={room} />
      </>
    );
  }
  return null;
}

const styles = StyleSheet.create({
  chart: {marginTop: 12},
  moment: {marginBottom: 12},
  house: {fontSize: type.text, lineHeight: 22, color: colours.ink},
});
