// The questions about the person for whom a chart or a report is drawn up. They have an entry of their own, so that the start
// doesn't bring them along.
export {isWhole, lacks, nobody, type Person, type PersonField} from './person.ts';
export {PersonFields} from './PersonFields.tsx';
