/*
 * Sorts questions about the luck of years and days, and about names.
 */
import {undertaking} from '../subjects/anything.ts';
import {fortuneIn} from '../subjects/fortunes.ts';
import {anywhere, draws, games} from './anywhere.ts';
import {agrees} from './others.ts';
import type {Rules} from './Rule.ts';

export const aboutYears: Rules = [
  [/财运|赚钱/, fortuneIn.money],
  [/事业|工作运/, fortuneIn.work],
];

/**
 * `anywhere` leads, so a day's question with both 贵人 and 财运 goes to the patron.
 */
export const aboutDays: Rules = [...anywhere, ...aboutYears, draws, games];

export const aboutNames: Rules = [agrees, [/注册|审核|核准|办得?下来/, {...undertaking, line: '父母'}]];
