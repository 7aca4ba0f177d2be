import {HttpConnection} from '../../ground/network/HttpConnection.ts';

export type HelpTopic = {title: string; html: string};

/** A text of the operator, such as an agreement. Fails with the reason in `msg`. */
export async function loadHelpTopic(qId: number): Promise<HelpTopic> {
  const client = HttpConnection.create().setRequireLogin(false).setShowErrorIndicator(false);
  const {questionDetail} = await client.post('usualQuestionAction', 'getQuestionContentByTopicId', {qId});
  const {subject, text} = questionDetail.firstPost;
  return {title: titleOf(subject), html: text};
}

/** Topics are forum posts: their subjects carry the place in the forum before the title. */
export const titleOf = (subject: string) => subject.split('_')[3] || subject;
