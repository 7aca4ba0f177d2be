import {ask} from '../network/ask.ts';
import {I18n} from '../shell/I18n.ts';

export type HelpTopic = {title: string; html: string};

/** A text of the operator, such as an agreement. */
export async function loadHelpTopic(qId: number): Promise<HelpTopic> {
  const {questionDetail} = await ask('usualQuestionAction', 'getQuestionContentByTopicId', {
    qId,
    language: I18n.getLanguage(),
  });
  const {subject, text} = questionDetail.firstPost;
  return {title: titleOf(subject), html: text};
}

/** Topics are forum posts: their subjects carry the place in the forum before the title. */
export const titleOf = (subject: string) => subject.split('_')[3] || subject;
