export {type Day, dayNumber, dayOfNumber, type Moment, weekdayOf} from './day.ts';
export {festivalOf} from './festivals.ts';
export {civilOf, type Lunar, lunarDayText, lunarOf, lunarText, lunarTimeText} from './lunar.ts';
export {animalOfYear, BRANCHES, lunarDayName, lunarMonthName, pairName, STEMS} from './names.ts';
export {numberToChinese} from './numberToChinese.ts';
export {hourBranch, type Pillars, pillarsOf} from './pillars.ts';
export {localSunTime} from './sunTime.ts';
export {termBefore, termInstant, termOn, termsOfMonth} from './terms.ts';
export {isCivilDay, minuteText, readTime, type Time, toMoment} from './time.ts';
