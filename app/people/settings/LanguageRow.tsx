import {pickOption} from '../../ground/kit/pickOption.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {type LocaleName, useSwitchLocale} from '../../ground/shell/I18n.ts';

const languages: {value: LocaleName; name: string}[] = [
  {value: 'zh_CN', name: '简体中文'},
  {value: 'zh_TW', name: '繁體中文'},
  {value: 'en_US', name: 'English'},
  {value: 'ja_JP', name: '日本語'},
];

const CHINESE = '语言 / Language';

/** Chooses the language of the app. People who can't read the present one find it by its English name. */
export function LanguageRow() {
  const {localeName, switchLocale} = useSwitchLocale();
  const value = languages.find(each => each.value === localeName)?.name ?? languages[0].name;
  const pick = () =>
    pickOption({title: CHINESE, data: languages, value: localeName, onChange: name => void switchLocale(name)});
  return <Row title={CHINESE} value={value} onPress={pick} />;
}
