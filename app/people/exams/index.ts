import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    startExamPage: void;
    /** 1 is the paper on the craft, 2 the one on conduct. */
    examPage: {species: number};
  }
}

export function initExams() {
  initStackPages({
    startExamPage: {screen: lazyPage(() => import('./StartExamPage.tsx'), 'StartExamPage')},
    examPage: {screen: lazyPage(() => import('./ExamPage.tsx'), 'ExamPage')},
  });
}
