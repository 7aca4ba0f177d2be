/*
 * Registers the task list and the experience record as stack pages, both taken from one module
 * that is imported dynamically.
 */
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

export {taskStore} from './TaskStore.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    taskIndex: void;
    pointRecordPage: void;
  }
}

/** The deeds that bring experience in the circle. */
export function initTasks() {
  const pages = () => import('./TaskPage.tsx');
  initStackPages({
    taskIndex: {screen: lazyPage(pages, 'TaskPage')},
    pointRecordPage: {screen: lazyPage(pages, 'PointRecordPage')},
  });
}
