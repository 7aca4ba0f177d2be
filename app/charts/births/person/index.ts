// What is asked of whoever a chart or a report is drawn up for. It has an entry of its own, so that the start doesn't bring it along.
export {isWhole, lacks, nobody, type Person, type PersonField, placeOf} from './person.ts';
export {PersonFields} from './PersonFields.tsx';
