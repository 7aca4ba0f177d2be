/**
 * Writes the names of Chinese places in other languages: `node app/ground/kit/pickers/makePlaceNames.ts FOLDER`, with the npm
 * package pinyin-pro 3.28 in FOLDER/node_modules.
 */
import {writeFileSync} from 'node:fs';
import {createRequire} from 'node:module';
import {join, resolve} from 'node:path';
import {Converter} from 'opencc-js';
import {PLACES} from '../../../../almanac/calendar/tables/places.ts';
import {regions} from './regions.ts';

const {pinyin} = createRequire(join(resolve(process.argv[2]), 'x.js'))('pinyin-pro');

/** English has names of its own for these, or takes them from the language that is spoken there. */
const OWN: Record<string, string> = {
  内蒙古: 'Inner Mongolia',
  陕西: 'Shaanxi',
  西藏: 'Tibet',
  香港: 'Hong Kong',
  澳门: 'Macao',
  台湾: 'Taiwan',
  台北: 'Taipei',
  新北: 'New Taipei',
  台中: 'Taichung',
  台南: 'Tainan',
  高雄: 'Kaohsiung',
  基隆: 'Keelung',
  新竹: 'Hsinchu',
  呼和浩特: 'Hohhot',
  鄂尔多斯: 'Ordos',
  呼伦贝尔: 'Hulunbuir',
  乌兰察布: 'Ulanqab',
  巴彦淖尔: 'Bayannur',
  锡林郭勒盟: 'Xilingol',
  阿拉善盟: 'Alxa',
  兴安盟: 'Hinggan',
  哈尔滨: 'Harbin',
  齐齐哈尔: 'Qiqihar',
  拉萨: 'Lhasa',
  日喀则: 'Shigatse',
  昌都: 'Chamdo',
  林芝: 'Nyingchi',
  那曲: 'Nagchu',
  阿里地区: 'Ngari',
  乌鲁木齐: 'Urumqi',
  克拉玛依: 'Karamay',
  吐鲁番: 'Turpan',
  喀什地区: 'Kashgar',
  和田地区: 'Hotan',
  阿克苏地区: 'Aksu',
  阿勒泰地区: 'Altay',
  伊犁哈萨克自治州: 'Ili',
  博尔塔拉蒙古自治州: 'Bortala',
  巴音郭楞蒙古自治州: 'Bayingolin',
  克孜勒苏柯尔克孜自治州: 'Kizilsu',
  香港岛: 'Hong Kong Island',
  九龙: 'Kowloon',
  新界: 'New Territories',
  澳门半岛: 'Macao Peninsula',
  离岛: 'Islands',
  嘉义: 'Chiayi',
  东沙群岛: 'Pratas',
  // Read otherwise than elsewhere.
  闵行区: 'Minhang',
  丰都县: 'Fengdu',
};
const OWN_IN_JAPANESE: Record<string, string> = {
  内蒙古: '内モンゴル',
  西藏: 'チベット',
  澳门: 'マカオ',
  厦门: 'アモイ',
  哈尔滨: 'ハルビン',
  齐齐哈尔: 'チチハル',
  呼和浩特: 'フフホト',
  拉萨: 'ラサ',
  乌鲁木齐: 'ウルムチ',
  龙岩: '竜岩',
};
/** What stands behind a name: the kind of place, and the peoples that a prefecture is named after. */
const KIND =
  /(?<=..)((朝鲜|土家|苗|藏|羌|彝|布依|侗|傣|景颇|白|壮|哈尼|傈僳|回|蒙古|哈萨克|柯尔克孜|黎)族?)*(自治州|地区|新区|自治县|林区|盟|区|县|市)$/;

function english(name: string) {
  if (OWN[name]) return OWN[name];
  const syllables: string[] = pinyin(name.replace(KIND, ''), {toneType: 'none', type: 'array', v: true});
  const joined = syllables
    .map((syllable, place) => (place && /^[aeo]/.test(syllable) ? `'${syllable}` : syllable))
    .join('');
  return joined[0].toUpperCase() + joined.slice(1).replaceAll('v', 'ü');
}

const names = new Set([...regions.flatMap(({name, cities}) => [name, ...cities]), ...Object.keys(PLACES)]);
// Charts know it as a star.
names.delete('文昌');
const inJapanese = Converter({from: 'cn', to: 'jp'});
const books = {en_US: english, ja_JP: (name: string) => OWN_IN_JAPANESE[name] ?? inJapanese(name)};
for (const [language, say] of Object.entries(books)) {
  const book = Object.fromEntries([...names].map(name => [name, say(name)]));
  writeFileSync(
    join(import.meta.dirname, '../../shell/languages/places', `${language}.json`),
    `${JSON.stringify(book, null, 2)}\n`,
  );
}
