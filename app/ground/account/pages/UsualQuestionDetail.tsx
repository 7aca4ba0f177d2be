import {usePageData} from '../../kit/usePageData.ts';
import {loadHelpTopic} from '../helpTopic.ts';
import {FaqDetailPage} from './FaqDetailPage.tsx';

/** A text of the operator, such as rules or an explanation, as a page of its own. */
export function UsualQuestionDetail() {
  const {qId, title = ''} = usePageData<'usualQuestionDetail'>();
  return <FaqDetailPage title={title} load={() => loadHelpTopic(Number(qId))} />;
}
