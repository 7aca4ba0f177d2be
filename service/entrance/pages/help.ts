import {openAction, refuse, text, whole} from '../../ground/action.ts';
import {pageText} from './texts.ts';

export const usualQuestionAction = {
  /** A help topic as a forum post: the fourth piece of its subject is the title. */
  getQuestionContentByTopicId: openAction({qId: whole(), language: text()}, ({qId, language}) => {
    const topic = pageText(qId, language) ?? refuse('没有找到这个帮助主题');
    return {questionDetail: {firstPost: {subject: `帮助_账号_${qId}_${topic.title}`, text: topic.html}}};
  }),
};
