import {localSunTime} from '../../../../almanac/calendar/index.ts';
import {SexEnum} from '../../paipan/index.ts';

/** A person with their birth. Dates are civil ones, in whatever calendar they are read. */
export type Person = {name: string; sex: number; time: string; isLunar: boolean; city: string};

export const nobody = (): Person => ({name: '', sex: SexEnum.secret, time: '', isLunar: false, city: ''});

const places = new Set(localSunTime.places);
/** Districts of a city that is a province lie under its name. */
export const placeOf = ({province, city}: {province: string; city: string}) => (places.has(city) ? city : province);

export type PersonField = 'sex' | 'time' | 'city';

/** Says what is missing before a person's chart can be drawn up. */
export function lacks({sex, time, city}: Person, field: PersonField, isUseSunTime: boolean): string | undefined {
  if (field === 'sex') return sex === SexEnum.secret ? '大运的方向由性别决定，请选择' : undefined;
  if (field === 'time') return time ? undefined : '请选择出生时间';
  return isUseSunTime && !city ? '换算真太阳时需要出生地' : undefined;
}

export const isWhole = (person: Person, isUseSunTime = false) =>
  !(['sex', 'time', 'city'] as const).some(field => lacks(person, field, isUseSunTime));
