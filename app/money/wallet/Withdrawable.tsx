import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {purse} from '../../ground/account/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {coinsOf, yuanText} from '../../ground/kit/money.ts';
import {Price} from '../../ground/kit/Price.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';

/** The amounts that the service pays out. */
export const STEP = 10;

/** The coins that can be paid out, and the least amount: nobody fills in a form to learn that it is too little. */
export const Withdrawable = observer(function Withdrawable() {
  return (
    <Card style={styles.card}>
      <AdaptorText style={styles.note}>可提现</AdaptorText>
      <Price yuan={coinsOf(purse.withdrawable)} exact size={type.greeting} />
      <AdaptorText style={styles.note}>
        {yuanText(Config.applyMoney.limitMoney)} 起，须为 {STEP} 的倍数
      </AdaptorText>
    </Card>
  );
});

const styles = StyleSheet.create({
  card: {alignItems: 'center', gap: 4},
  note: {fontSize: type.side, color: colours.soft},
});
