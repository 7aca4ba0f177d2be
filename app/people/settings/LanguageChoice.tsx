import {observer} from 'mobx-react-lite';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {currentLocale, type LocaleName} from '../../ground/shell/I18n.ts';
import {chooseLocale} from '../../ground/shell/languages/chooseLocale.ts';

const languages: {name: LocaleName; text: string}[] = [
  {name: 'zh_CN', text: '简体中文'},
  {name: 'zh_TW', text: '繁體中文'},
  {name: 'en_US', text: 'English'},
  {name: 'ja_JP', text: '日本語'},
];

/** In which language the app is read. People who can't read the present one find theirs by its own name. */
export const LanguageChoice = observer(function LanguageChoice() {
  const chosen = languages.findIndex(({name}) => name === currentLocale());
  return (
    <Card title="语言 / Language">
      <Chips
        label="语言"
        names={languages.map(({text}) => text)}
        chosen={Math.max(0, chosen)}
        onChoose={index => void chooseLocale(languages[index].name)}
      />
    </Card>
  );
});
