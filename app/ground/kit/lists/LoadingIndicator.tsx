import type {ReactNode} from 'react';
import {ActivityIndicator, type StyleProp, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Press} from '../Press.tsx';
import {type Overrides, sheet, useStyles, useTheme} from '../ui/theme.ts';

const indicatorStyles = sheet(theme => ({
  container: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', paddingTop: 10, paddingBottom: 25},
  line: {width: 10, height: 1, backgroundColor: '#E6E6E6'},
  load_over_text: {fontSize: 13, color: theme.text_l_color, marginHorizontal: 15},
  loading_text: {fontSize: 13, color: '#999999', marginLeft: 8},
}));

type LoadingIndicatorProps = {
  isShow?: boolean;
  /** Nothing more will come: the text for that takes the spinner's place. */
  loadOver?: boolean;
  text?: string;
  loadOverText?: string;
  /** Runs when that text is pressed. */
  callback?(): void;
  renderLoadOverComponent?(): ReactNode;
  style?: StyleProp<ViewStyle>;
  styles?: Overrides<keyof ReturnType<typeof indicatorStyles>>;
};

/** The foot of a list. Its height is the same whatever it says, so that a change of it moves nothing. */
export function LoadingIndicator({
  isShow = false,
  loadOver = false,
  text = '加载中',
  loadOverText = '到底了',
  callback,
  renderLoadOverComponent,
  style,
  ...props
}: LoadingIndicatorProps) {
  const styles = useStyles(indicatorStyles, props.styles);
  const {text_l_color} = useTheme();
  if (!isShow) return null;
  const over = () => (
    <>
      <View style={styles.line} />
      <Press disabled={!callback} role={callback && 'button'} reach={12} onPress={callback}>
        <AdaptorText style={styles.load_over_text}>{loadOverText}</AdaptorText>
      </Press>
      <View style={styles.line} />
    </>
  );
  return (
    <View style={[styles.container, style]}>
      <View style={{width: 0, height: 20}} />
      {loadOver ? (
        (renderLoadOverComponent ?? over)()
      ) : (
        <>
          <ActivityIndicator aria-hidden size="small" color={text_l_color} />
          <AdaptorText style={styles.loading_text}>{text}</AdaptorText>
        </>
      )}
    </View>
  );
}
