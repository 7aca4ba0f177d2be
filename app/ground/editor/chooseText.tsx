import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {Button} from '../kit/Button.tsx';
import {useOverlay} from '../kit/overlay.tsx';
import {Segments} from '../kit/Segments.tsx';
import {Sheet, showSheet} from '../kit/Sheet.tsx';
import {timestampFormat} from '../shell/timeTexts.ts';
import {colours, space, type} from '../skins/look.ts';
import {Written} from './Written.tsx';

/** The service refuses a text with this code when another device has changed the article since it was opened. */
export const CHANGED = 409;

type Text = {subject: string; html: string};
type Other = Text & {at: number};
type Which = 'own' | 'other';

/**
 * Two devices have changed one article. Its author reads both texts and says which one goes on; the other is to become a draft.
 * Nothing is answered by somebody who would rather think about it.
 */
export async function chooseText(own: Text, other: Other) {
  let chosen: Which | undefined;
  await showSheet(<Choice own={own} other={other} onChoose={which => (chosen = which)} />).closed;
  return chosen;
}

function Choice({own, other, onChoose}: {own: Text; other: Other; onChoose(which: Which): void}) {
  const overlay = useOverlay();
  const [which, show] = useState<Which>('own');
  const shown = which === 'own' ? own : other;
  const choose = () => {
    onChoose(which);
    overlay.close();
  };
  return (
    <Sheet title="选一份继续" flush footer={<Button onPress={choose}>用这一份</Button>}>
      <View style={styles.head}>
        <AdaptorText style={styles.note}>
          {`这篇文章也在另一台设备上改过（${timestampFormat(other.at)}）。没有选的那一份会放进草稿箱。`}
        </AdaptorText>
        <Segments
          names={['这台设备上的', '另一台设备上的']}
          chosen={which === 'own' ? 0 : 1}
          onChoose={index => show(index ? 'other' : 'own')}
        />
      </View>
      <ScrollView key={which} style={styles.text}>
        <Written {...shown} />
      </ScrollView>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  head: {gap: 12, paddingHorizontal: space.padding, paddingBottom: 12},
  note: {fontSize: type.text, lineHeight: 22, color: colours.soft},
  text: {flexGrow: 0, flexShrink: 1, minHeight: 200, backgroundColor: colours.ground},
});
