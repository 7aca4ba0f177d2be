import {onConnected} from '../../ground/platform/connection';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {sendKeptAnswers} from './ExamSheet.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    startExamPage: void;
    /** The exam of a level, by the number of its paper. */
    levelExamPage: {examId: number};
    /** Paper 1 is the one on the craft, 2 the one on conduct; the others belong to levels. */
    examPage: {examId: number};
    certificationRecordPage: void;
    examResultsPage: {userExamPaperId: number};
    submitCommentsPage: {userExamPaperId: number};
  }
}

export function initExams() {
  initStackPages({
    startExamPage: {screen: lazyPage(() => import('./StartExamPage.tsx'), 'StartExamPage')},
    levelExamPage: {screen: lazyPage(() => import('./LevelExamPage.tsx'), 'LevelExamPage')},
    examPage: {screen: lazyPage(() => import('./ExamPage.tsx'), 'ExamPage')},
    certificationRecordPage: {screen: lazyPage(() => import('./RecordsPage.tsx'), 'RecordsPage')},
    examResultsPage: {screen: lazyPage(() => import('./ResultsPage.tsx'), 'ResultsPage')},
    submitCommentsPage: {screen: lazyPage(() => import('./ReviewPage.tsx'), 'ReviewPage')},
  });
  onConnected(() => void sendKeptAnswers());
  emitter.addListener(ListenerManager.NAME.login, isLogged => void (isLogged && sendKeptAnswers()));
}
