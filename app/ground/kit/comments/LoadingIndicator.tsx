import {ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Press} from '../Press.tsx';

const GREY = '#999999';

type Props = {
  isShow?: boolean;
  loadOver?: boolean;
  text?: string;
  loadOverText?: string;
  /** Runs when the text is pressed, whatever it says. */
  callback?(): void;
  style?: StyleProp<ViewStyle>;
};

/** The foot of a list, all in grey. */
export function LoadingIndicator({
  isShow = false,
  loadOver = false,
  text = '加载中',
  loadOverText = '-没有更多了',
  callback,
  style,
}: Props) {
  if (!isShow) return null;
  return (
    <View style={[styles.container, style]}>
      {!loadOver && <ActivityIndicator aria-hidden size="small" color={GREY} />}
      <Press disabled={!callback} role={callback && 'button'} reach={12} onPress={callback}>
        <AdaptorText style={styles.text}>{loadOver ? loadOverText : text}</AdaptorText>
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  // As high with the spinner as without it.
  container: {
    minHeight: 55,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingTop: 10,
    paddingBottom: 25,
  },
  text: {fontSize: 13, color: GREY},
});
