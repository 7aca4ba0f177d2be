import {loadHelpTopic} from '../../ground/account/helpTopic.ts';
import {FaqDetailPage} from '../../ground/account/pages/FaqDetailPage.tsx';
import {TERMS} from './Disclaimer.tsx';

/** What somebody accepts who contributes, for links that know it by a name of its own. */
export const CourseAgreement = () => <FaqDetailPage title={TERMS.title} load={() => loadHelpTopic(TERMS.qId)} />;
