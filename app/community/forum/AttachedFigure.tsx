/*
 * Loads a chart by its id and share key and draws it in the view that fits its kind. The kind is
 * read from the loaded chart, so callers need to know nothing of it.
 */
import {StyleSheet, View} from 'react-native';
import type {QimenGuaxiang} from '../../../almanac/qimen/index.ts';
import {isLyPaiPan, isQmPaiPan, PaiPanService} from '../../charts/paipan/index.ts';
import {QimenPlate} from '../../charts/qimen/index.ts';
import {BzMingzhuInfo, LyGuaxiang} from '../../charts/result/index.ts';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {BirthFigure} from '../../charts/births/index.ts';
import {space} from '../../ground/skins/look.ts';
import {FigureWaiting} from './FigureWaiting.tsx';

/**
 * Fuller chart records fit as well, since only these two are asked for.
 */
type Props = {chart: {id: number; shareKey: string}};

/** The lines of a chart with all that belongs to each, its nine palaces, or the pillars of a birth below whose they are. */
export const AttachedFigure = ({chart: {id, shareKey}}: Props) => (
  <View style={styles.figure}>
    <Loaded load={() => PaiPanService.getPaiPanData(id, false, shareKey)} waiting={<FigureWaiting />}>
      {page => {
        // Without data nothing is drawn, and the checks below may rely on `paipan`.
        if (!page) return null;
        if (isLyPaiPan(page.paipan.paiPanTypeId))
          return <LyGuaxiang scaleBack Data={page.guaxiang} paipanId={page.paipan.id} />;
        // The cast rests on the kind tested just above; the compiler doesn't compare the shapes.
        if (isQmPaiPan(page.paipan.paiPanTypeId))
          return <QimenPlate chart={page.guaxiang as unknown as QimenGuaxiang} />;
        // Whatever is neither of the two kinds ends here as a birth. A further kind needs its own
        // branch before this.
        return (
          <>
            <BzMingzhuInfo data={page} />
            <BirthFigure data={page} />
          </>
        );
      }}
    </Loaded>
  </View>
);

const styles = StyleSheet.create({
  figure: {paddingHorizontal: 12, paddingBottom: space.padding},
});
