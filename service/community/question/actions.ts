import {lookAtAnswers} from './lookAtAnswers.ts';
import {paidReadings} from './paidReadings.ts';
import {reasoning} from './reasoning.ts';
import {readersVotes} from './readersVotes.ts';
import {talk} from './talk.ts';
import {writeAnswer} from './writeAnswer.ts';

export {chartNews} from './chartNews.ts';
export {fateChangeAdvice} from './fateAdvice.ts';
export {questionPage} from './questionPage.ts';
export {getBbsSubExpr} from './readersVotes.ts';

export const publicReply = {...lookAtAnswers, ...writeAnswer, ...reasoning, ...paidReadings, ...readersVotes, ...talk};
