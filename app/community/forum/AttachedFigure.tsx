import {StyleSheet, View} from 'react-native';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {LyGuaxiang} from '../../charts/result/index.ts';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {space} from '../../ground/skins/look.ts';
import {FigureWaiting} from './FigureWaiting.tsx';

type Props = {chart: {id: number; shareKey: string}};

/** The lines of a chart, with all that belongs to each. */
export const AttachedFigure = ({chart: {id, shareKey}}: Props) => (
  <View style={styles.figure}>
    <Loaded load={() => PaiPanService.getPaiPanData(id, false, shareKey)} waiting={<FigureWaiting />}>
      {page => page && <LyGuaxiang scaleBack Data={page.guaxiang} paipanId={page.paipan.id} />}
    </Loaded>
  </View>
);

const styles = StyleSheet.create({
  figure: {paddingHorizontal: 12, paddingBottom: space.padding},
});
