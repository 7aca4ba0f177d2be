// Code that runs at the start imports `initQuestion.ts` instead: this one brings all views along.
export {HelpInSight} from './Care.tsx';
export {cardOf, helpOf} from './cardOf.ts';
export {type Outcome, OutcomeCard} from './OutcomeCard.tsx';
export {Rewards} from './Rewards.tsx';
export {RuleLink} from './RuleLink.tsx';
