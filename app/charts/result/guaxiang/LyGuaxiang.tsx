import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {chartHelp} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {spellsSigns} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {Heads} from './Heads.tsx';
import {HelpView} from './HelpView.tsx';
import {type Guaxiang, LyGuaxiangVm, type ShenshaContainer} from './LyGuaxiangVm.ts';
import {measuresOf} from './measures.ts';
import {MhGuaxiang} from './MhGuaxiang.tsx';
import {Pillars} from './Pillars.tsx';
import {Shensha} from './Shensha.tsx';
import {YaoRow} from './YaoRow.tsx';

type LyGuaxiangProps = ShenshaContainer & {
  Data: Guaxiang;
  /** The chart's id, once it is saved. */
  paipanId?: number;
  /** For small cards. */
  isMiniGuaXiang?: boolean;
  /** For cards as wide as the page; not heeded in a small one. */
  scaleBack?: boolean;
  contentWidth?: number;
  /** The chart's question, above it. */
  title?: string;
  /** The pillars of its time; false where they stand elsewhere. */
  pillars?: boolean;
  /** The stars; false where they stand elsewhere. */
  stars?: boolean;
};

/** A six-line chart: the pillars of its time, the main hexagram beside what it changes to, and the shensha. */
export const LyGuaxiang = observer(function LyGuaxiang({Data, contentWidth, title, ...props}: LyGuaxiangProps) {
  const {setFoldGuaxiang, initFoldGuaxiang, paipanId, pillars = true, stars = true} = props;
  const [vm] = useState(() => new LyGuaxiangVm(Data, {setFoldGuaxiang, initFoldGuaxiang}));
  useEffect(() => vm.updateGuaxiang(Data), [vm, Data]);
  useEffect(() => vm.listen(paipanId), [vm, paipanId]);

  const full = chartHelp.isHelp() ? 'help' : 'normal';
  const layout = props.isMiniGuaXiang ? 'compact' : props.scaleBack ? 'scaled' : full;
  const measures = measuresOf(layout, spellsSigns());
  const {zhuGuaYao = [], bianGuaYao = [], jinggua} = vm;
  return (
    <View style={{width: contentWidth}}>
      {!!title && <AdaptorText style={styles.title}>{title}</AdaptorText>}
      {pillars && layout !== 'compact' && (
        <View style={styles.pillars}>
          <Pillars guaxiang={Data} />
        </View>
      )}
      {vm.isShowMhGuaxiang && vm.mhGuaxiang ? (
        <MhGuaxiang data={vm.mhGuaxiang} />
      ) : (
        <>
          <Heads guaxiang={Data} moves={jinggua} measures={measures} />
          {layout === 'help' ? (
            <HelpView guaxiang={Data} moves={jinggua} measures={measures} />
          ) : (
            zhuGuaYao.map((yao, index) => (
              <YaoRow
                key={index}
                yao={yao}
                result={jinggua ? bianGuaYao[index] : undefined}
                guaxiang={Data}
                layout={layout}
                measures={measures}
              />
            ))
          )}
        </>
      )}
      {stars && layout !== 'compact' && vm.shensha.length > 0 && (
        <Shensha shensha={vm.shensha} isOpen={vm.isShowShensha} onPress={() => vm._show(vm.isShowShensha)} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink, marginBottom: 12},
  pillars: {marginBottom: 12},
});
