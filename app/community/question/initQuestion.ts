import {initI18n} from '../../ground/shell/I18n.ts';
import {questionTexts} from './texts.ts';

/** What people say about a chart, on the page of the chart. */
export const initQuestion = () => initI18n(questionTexts);
