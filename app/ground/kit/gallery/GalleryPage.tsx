import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {FontSizeStore} from '../../shell/FontSizeStore.ts';
import {skinNames, themeInUse} from '../../skins/index.ts';
import {colours, space, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Card} from '../Card.tsx';
import {Chips} from '../Chips.tsx';
import {Page} from '../Page.tsx';
import {Segments} from '../Segments.tsx';
import {sections} from './sections.ts';

const themes = Object.values(skinNames);
const steps = {字小: -2, 字中: 0, 字大: 3};

/**
 * Shows every control and dialog, in each theme and size of text. While `npm run dev` runs, it is at
 * `localhost:8081/?name=gallery&pageParams={}`. A page is built from these parts, and rarely needs a style of its own:
 *
 * - **Frame**: `Page`, with a `TitleButton` or a `Menu` in its bar and the main `Button` in its `footer`. `Pager` holds pages
 *   side by side, below a `SimpleTabBar` or, for many, a `TabBar`.
 * - **Content**: `Card`, `SectionHead`, `Rows` with `Row` and `PersonRow`, `Tiles` with `Tile` and `Figure`, and `Words` for
 *   everything secondary.
 * - **Input**: `Field`, `SearchField`, `Segments` for two or three words, `Chips` for more, `Option`, `CheckBox`, `Stepper`.
 *   They stand in a `Card`; `inline` fields in a `<Card lines>`, where they look like rows. A `CheckedForm` shows what the service
 *   finds wrong with its fields. What has yet to be given each field says itself, by `lacks`, and what isn't a `Field` stands in a
 *   `Lacking`. The button that `sends` is grey until then, and a press on it shows the words.
 * - **Replies of the service**: `Loaded` for one, `LoadedPage` where the whole page needs it, `PagedList` with `PagedRows` for
 *   one in pages. Both draw waiting, failure and emptiness, and try again once there is a network. A list scrolls by itself, so its
 *   `Page` has `scrolls={false}`.
 * - **Questions**: `confirm`, or `showCustomConfirm` for more buttons. `Toast.show` tells something, and
 *   `Banner.show` what the user has waited for.
 * - **Sheets**: `pickOption`, `WheelSheet` and `BottomButtonPicker` to choose, `BottomButtons` and `BottomOptionModal` for what
 *   can be done, `BottomInputModal` and `WritingSheet` to write, `showSheet(<Sheet …>)` for one of your own.
 * - **People**: `Avatar` and `PersonName` in `person/` lead to somebody's page.
 */
export function GalleryPage() {
  const [step, setStep] = useState(() => Object.values(steps).indexOf(FontSizeStore.fontS));
  return (
    <Page title="组件" name="组件页">
      <Card style={styles.choices}>
        <Chips
          names={themes}
          chosen={themes.indexOf(themeInUse.name)}
          onChoose={index => themeInUse.switch(themes[index])}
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
      {Object.entries(sections).map(([name, Section]) => (
        <View key={name} testID={name}>
          <AdaptorText role="heading" style={styles.name}>
            {name}
          </AdaptorText>
          <Section />
        </View>
      ))}
    </Page>
  );
}

const styles = StyleSheet.create({
  choices: {gap: 12, alignItems: 'flex-start'},
  name: {fontSize: type.side, color: colours.faint, marginTop: 24, marginLeft: space.margin + space.padding},
});
