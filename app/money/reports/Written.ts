/*
 * Narrows Report to the variants whose conclusion is a string.
 */
import type {Report} from './Report.ts';

export type Written = Extract<Report, {conclusion: string}>;
