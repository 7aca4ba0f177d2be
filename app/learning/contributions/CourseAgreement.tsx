import {loadHelpTopic} from '../../ground/account/helpTopic.ts';
import {FaqDetailPage} from '../../ground/account/pages/FaqDetailPage.tsx';
import {TERMS} from './Disclaimer.tsx';

/** The terms that contributors accept, for links that know them by a name of their own. */
export const CourseAgreement = () => <FaqDetailPage title={TERMS.title} load={() => loadHelpTopic(TERMS.qId)} />;
