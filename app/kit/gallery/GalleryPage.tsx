/*
 * Draws the sections from `sections.ts` below a row of choices for theme and font step. Choosing a
 * theme sets the app's skin and then builds all sections anew, as controls don't follow a change
 * of skin by themselves. A font step goes straight to `FontSizeStore` and rebuilds nothing here.
 */
import {Fragment, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {FontSizeStore} from '../../shell/FontSizeStore.ts';
import {setSkin, skinNames} from '../../skins/index.ts';
import {colours, space, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Page} from '../Page.tsx';
import {Press} from '../Press.tsx';
import {sections} from './sections.ts';

/**
 * The keys are the labels on the page, in this order; the numbers go to `setFontS` as they are.
 */
const steps = {小: -2, 中: 0, 大: 0.6};

/** Every control and dialog on one page, in each theme and font step: how we look at our work. */
export function GalleryPage() {
  // Marks the chosen theme and is also the key of the fragment around the sections.
  const [theme, setTheme] = useState<string>(skinNames.BLUE);
  // Both steps are needed: the first changes the skin, the second the key that makes the sections
  // mount again and read it. Mounting again also resets their state, so a phone number typed in
  // `Controls` returns to its sample.
  const choose = (name: string) => {
    setSkin({name});
    setTheme(name);
  };
  return (
    <Page title="组件" name="组件页">
      <View style={styles.choices}>
        {Object.values(skinNames).map(name => (
          <Choice key={name} text={name} on={name === theme} onPress={() => choose(name)} />
        ))}
        {Object.entries(steps).map(([name, step]) => (
          <Choice key={name} text={`字${name}`} onPress={() => FontSizeStore.setFontS(step)} />
        ))}
      </View>
      {/* Controls keep the theme that they were made with. */}
      <Fragment key={theme}>
        {Object.entries(sections).map(([name, Section]) => (
          <View key={name} testID={name}>
            <AdaptorText role="heading" style={styles.name}>
              {name}
            </AdaptorText>
            <Section />
          </View>
        ))}
      </Fragment>
    </Page>
  );
}

/**
 * The font steps pass no `on`, so they are never marked. With `reach`, `Press` drops its minimum
 * size and takes presses 6 points around the chip instead.
 */
function Choice({text, on = false, onPress}: {text: string; on?: boolean; onPress(): void}) {
  return (
    <Press aria-pressed={on} reach={6} style={[styles.choice, on && styles.on]} onPress={onPress}>
      <AdaptorText style={{fontSize: type.side, color: on ? colours.accent : colours.soft}}>{text}</AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({
  choices: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, padding: space.margin, paddingBottom: 0},
  choice: {borderRadius: 16, paddingVertical: 6, paddingHorizontal: 14, backgroundColor: colours.card},
  on: {backgroundColor: colours.accentSoft},
  name: {fontSize: type.side, color: colours.faint, marginTop: 24, marginLeft: space.margin + space.padding},
});
