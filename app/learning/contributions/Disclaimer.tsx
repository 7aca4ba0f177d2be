import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {leadTo} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';

export const TERMS = {qId: 5993906, title: '投稿免责声明'};

type Props = {checked: boolean; onChange(checked: boolean): void; terms?: typeof TERMS};

/** The terms that contributors accept; without others those for films. */
export const Disclaimer = ({checked, onChange, terms = TERMS}: Props) => (
  <Lacking words={!checked && '请先阅读并接受《免责声明》'}>
    <View style={styles.row}>
      <CheckBox isChecked={checked} rightText="我已阅读并接受" onClick={() => onChange(!checked)} />
      <Press onPress={() => leadTo('usualQuestionDetail', terms)}>
        <AdaptorText style={[styles.link, {color: colours.accentStrong}]}>《免责声明》</AdaptorText>
      </Press>
    </View>
  </Lacking>
);

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3},
  link: {fontSize: type.text},
});
