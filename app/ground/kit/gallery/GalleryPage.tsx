import {Fragment, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {FontSizeStore} from '../../shell/FontSizeStore.ts';
import {setSkin, skinNames} from '../../skins/index.ts';
import {colours, space, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Card} from '../Card.tsx';
import {Chips} from '../Chips.tsx';
import {Page} from '../Page.tsx';
import {Segments} from '../Segments.tsx';
import {sections} from './sections.ts';

const themes = Object.values(skinNames);
const steps = {字小: -2, 字中: 0, 字大: 0.6};

/** Every control and dialog on one page, in each theme and font step: how we look at our work. */
export function GalleryPage() {
  const [theme, setTheme] = useState(themes.indexOf(skinNames.BLUE));
  const [step, setStep] = useState(1);
  return (
    <Page title="组件" name="组件页">
      <Card style={styles.choices}>
        <Chips
          names={themes}
          chosen={theme}
          onChoose={index => {
            setSkin({name: themes[index]});
            setTheme(index);
          }}
        />
        <Segments
          names={Object.keys(steps)}
          chosen={step}
          onChoose={index => {
            FontSizeStore.setFontS(Object.values(steps)[index]);
            setStep(index);
          }}
        />
      </Card>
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

const styles = StyleSheet.create({
  choices: {gap: 12, alignItems: 'flex-start'},
  name: {fontSize: type.side, color: colours.faint, marginTop: 24, marginLeft: space.margin + space.padding},
});
