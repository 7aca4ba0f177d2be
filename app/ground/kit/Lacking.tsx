import {observer} from 'mobx-react-lite';
import {type ReactNode, useRef} from 'react';
import {type StyleProp, StyleSheet, View, type ViewInstance, type ViewStyle} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {type Lack, type Lacks, useLack} from './lacks.ts';

type Props = {
  /** What has to be chosen here before the page can be sent. */
  words: Lack;
  children?: ReactNode;
  /** It stands among `Rows`, which reach the edges of their card, or among `inline` fields, whose words stand at the right. */
  among?: 'rows' | 'lines';
  style?: StyleProp<ViewStyle>;
};

/** Choices, pictures and whatever else has to be given and isn't a `Field`. Below it stands what is lacking. */
export const Lacking = observer(function Lacking({words, children, among, style}: Props) {
  const view = useRef<ViewInstance>(null);
  const lack = useLack(words, lacks => lacks.bringIntoView(view.current));
  return (
    <View ref={view} style={style}>
      {children}
      {lack && (
        <View style={among && styles[among]}>
          <Fault>{lack}</Fault>
        </View>
      )}
    </View>
  );
});

/** What a button has said that stands beside no field. */
export const LacksOfButton = observer(({lacks}: {lacks: Lacks}) => <Fault>{lacks.words}</Fault>);

/** Says in red what is wrong with something that isn't a `Field`. It is read out when it appears. */
export const Fault = ({children}: {children: string | undefined}) =>
  children ? (
    <AdaptorText role="alert" style={styles.words}>
      {children}
    </AdaptorText>
  ) : null;

const styles = StyleSheet.create({
  rows: {paddingHorizontal: space.padding, paddingBottom: 6},
  lines: {alignItems: 'flex-end', marginBottom: 4},
  words: {marginVertical: 6, fontSize: type.side, lineHeight: 18, color: colours.red},
});
