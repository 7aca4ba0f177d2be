import {Fragment} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {CheckMark} from '../../kit/CheckMark.tsx';
import {Press} from '../../kit/Press.tsx';
import {colours, type} from '../../skins/look.ts';

type Props = {
  /** Missing where there is nothing to tick. */
  isTicked?: boolean;
  onToggle(): void;
  text: string;
  links: readonly {text: string; onPress(): void}[];
  /** Stands between the links. */
  and?: string;
  /** Why it matters now that nothing is ticked. */
  error?: string;
  style?: StyleProp<ViewStyle>;
};

/** "I agree to …" with links to what is agreed to. */
export function AgreementLine({isTicked, onToggle, text, links, and = '', error, style}: Props) {
  return (
    <View style={style}>
      <View style={styles.line}>
        <Press role="checkbox" aria-checked={isTicked ?? true} style={styles.tick} onPress={onToggle}>
          {isTicked !== undefined && <CheckMark checked={isTicked} />}
          <AdaptorText style={styles.text}>{text}</AdaptorText>
        </Press>
        {links.map((link, index) => (
          <Fragment key={link.text}>
            {index > 0 && and !== '' && <AdaptorText style={styles.text}>{and}</AdaptorText>}
            <Press role="link" style={styles.link} onPress={link.onPress}>
              <AdaptorText style={[styles.text, {color: colours.accentStrong}]}>{link.text}</AdaptorText>
            </Press>
          </Fragment>
        ))}
      </View>
      {!!error && (
        <AdaptorText role="alert" style={styles.error}>
          {error}
        </AdaptorText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center'},
  tick: {flexDirection: 'row', alignItems: 'center', gap: 6},
  text: {fontSize: type.side, color: colours.soft},
  link: {minWidth: 0},
  error: {fontSize: type.side, color: colours.red, textAlign: 'center'},
});
