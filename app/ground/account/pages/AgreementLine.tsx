import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Agreement} from '../../kit/Agreement.tsx';
import {TextLink} from '../../kit/TextLink.tsx';
import {colours, type} from '../../skins/look.ts';

type Props = {
  /** Missing where there is nothing to tick. */
  isTicked?: boolean;
  onToggle(): void;
  showTerms(): void;
  showPolicy(): void;
  /** Why it matters now that nothing is ticked. */
  error?: string;
  style?: StyleProp<ViewStyle>;
};

/** What everybody agrees to who has an account. */
export const AgreementLine = ({isTicked, onToggle, showTerms, showPolicy, error, style}: Props) => (
  <View style={style}>
    <Agreement isTicked={isTicked} label="我已阅读并同意用户协议和隐私政策" onToggle={onToggle}>
      我已阅读并同意<TextLink onPress={showTerms}>《用户协议》</TextLink>和
      <TextLink onPress={showPolicy}>《隐私政策》</TextLink>
    </Agreement>
    {!!error && (
      <AdaptorText role="alert" style={styles.error}>
        {error}
      </AdaptorText>
    )}
  </View>
);

const styles = StyleSheet.create({error: {fontSize: type.side, color: colours.red, textAlign: 'center'}});
