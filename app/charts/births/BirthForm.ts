import {makeAutoObservable, runInAction} from 'mobx';
import {localSunTime, readTime} from '../../../almanac/calendar/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {preloadPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {isAutoSavePaiPan, isEncodable, PaiPanTypeId, SexEnum} from '../paipan/index.ts';

/** Somebody whose birth a chart is drawn up for. Dates are civil ones, in whatever calendar they are read. */
export type Person = {name: string; sex: number; time: string; isLunar: boolean; city: string};

const nobody = (): Person => ({name: '', sex: SexEnum.secret, time: '', isLunar: false, city: ''});

const places = new Set(localSunTime.places);
/** Districts of a city that is a province lie under its name. */
export const placeOf = ({province, city}: {province: string; city: string}) => (places.has(city) ? city : province);

const RESULT = 'publicResultPage';

/** What a chart of a birth is drawn up from. */
export class BirthForm {
  type: number;
  readonly person = nobody();
  /** The second one of a chart of two people. */
  other: Person | undefined;
  question = '';
  isUseSunTime = false;
  isyeziShi = false;
  /** From the first try to cast on, the fields say what they lack. */
  private isChecked = false;

  constructor(type: number = PaiPanTypeId.bz) {
    this.type = type;
    makeAutoObservable(this, undefined, {autoBind: true});
  }

  setType(type: number) {
    this.type = type;
  }

  change(person: Person, given: Partial<Person>) {
    Object.assign(person, given);
  }

  setQuestion(text: string) {
    if (isEncodable(text)) this.question = text;
  }

  useSunTime(isOn: boolean) {
    this.isUseSunTime = isOn;
  }

  useLateZi(isOn: boolean) {
    this.isyeziShi = isOn;
  }

  withOther(isOn: boolean) {
    this.other = isOn ? nobody() : undefined;
  }

  get people() {
    return this.other && this.type === PaiPanTypeId.bz ? [this.person, this.other] : [this.person];
  }

  /** Only an hour that midnight parts can belong to either day. */
  get isAroundMidnight() {
    return this.people.some(({time}) => readTime(time)?.hour === 23);
  }

  /** What is wrong with a field, once it has been tried. */
  fault(person: Person, field: 'sex' | 'time' | 'city') {
    if (!this.isChecked) return undefined;
    if (field === 'sex') return person.sex === SexEnum.secret ? '大运的方向由性别决定，请选择' : undefined;
    if (field === 'time') return person.time ? undefined : '请选择出生时间';
    return this.isUseSunTime && !person.city ? '换算真太阳时需要出生地' : undefined;
  }

  async cast() {
    this.check();
    const isWhole = this.people.every(
      person => !(['sex', 'time', 'city'] as const).some(field => this.fault(person, field)),
    );
    if (!isWhole) return;
    preloadPage(RESULT);
    const {person, question, isUseSunTime, isyeziShi} = this;
    const [, other] = this.people;
    const {name, sex, time, city} = person;
    const birth = {
      userName: name.trim(),
      sex,
      city,
      description: question.trim(),
      isUseSunTime,
      isyeziShi: Number(isyeziShi),
    };
    const autoSave = await isAutoSavePaiPan();
    const answer =
      this.type === PaiPanTypeId.bz
        ? await ask('bzPaipan', 'qigua', {...birth, bornTime: time, autoSave, ...secondOf(other)}, {busy: true})
        : await ask('zhiWeiAction', 'qigua', {...birth, theTime: time, autoSave}, {busy: true});
    runInAction(() => (this.isChecked = false));
    await gotoCheck(RESULT, undefined, answer);
  }

  private check() {
    this.isChecked = true;
  }
}

const secondOf = (other: Person | undefined) =>
  other && {
    isHePan: true,
    hePanUserName: other.name.trim(),
    hePanSex: other.sex,
    hePanCity: other.city,
    hePanBornTime: other.time,
  };
