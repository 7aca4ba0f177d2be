import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {CheckMark} from '../../kit/CheckMark.tsx';
import {Press} from '../../kit/Press.tsx';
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

/** "I agree to …" with links to what is agreed to. */
export function AgreementLine({isTicked, onToggle, showTerms, showPolicy, error, style}: Props) {
  return (
    <View style={style}>
      <View style={styles.line}>
        {isTicked !== undefined && (
          <Press
            role="checkbox"
            aria-checked={isTicked}
            aria-label="我已阅读并同意用户协议和隐私政策"
            onPress={onToggle}
          >
            <CheckMark checked={isTicked} />
          </Press>
        )}
        {/* The words tick, too. Whoever hears them has the box for it. */}
        <AdaptorText role="none" {...({tabIndex: -1} as object)} style={styles.text} onPress={onToggle}>
          我已阅读并同意
          <Link name="《用户协议》" onPress={showTerms} />和<Link name="《隐私政策》" onPress={showPolicy} />
        </AdaptorText>
      </View>
      {!!error && (
        <AdaptorText role="alert" style={styles.error}>
          {error}
        </AdaptorText>
      )}
    </View>
  );
}

const Link = ({name, onPress}: {name: string; onPress(): void}) => (
  <AdaptorText role="link" style={[styles.link, {color: colours.accentStrong}]} onPress={onPress}>
    {name}
  </AdaptorText>
);

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  text: {flexShrink: 1, fontSize: type.side, lineHeight: 22, color: colours.soft},
  // Undoes the room for a finger, which would part the words.
  link: {marginHorizontal: -6, fontSize: type.side},
  error: {fontSize: type.side, color: colours.red, textAlign: 'center'},
});
