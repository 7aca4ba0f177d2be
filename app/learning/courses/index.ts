/*
 * Joins the courses to the rest of the app: initCourse registers their pages, the login these
 * need, and their places in the circle, among the favourites and in the search. Pages are given as
 * dynamic imports, so their code isn't loaded along with this module. At the end it starts
 * fetching the remote configuration without waiting for it.
 */
import {minePlaces, searches} from '../../charts/mine/index.ts';
import {circlePlaces} from '../../community/forum/index.ts';
import {holdUpright} from '../../ground/platform/fullScreen';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import type {Activity} from './activityAddress.ts';
import {initCourseCategory} from './CategoryManager.ts';
import {coursesAreShown, RemoteCourseConfig} from './RemoteCourseConfig.ts';

/**
 * Adds the course pages to the shared list of pages, with the data that each one takes; void
 * stands for none.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** The cover stands there until the film begins. */
    courseDetails: {topicId: number; cover?: string};
    coursewarePage: {id: number; name?: string};
    myCourse: void;
    courseActivity: {advertStatistic?: {advName?: string}; pageData?: Activity};
  }
}

export {coursePlaces} from './places.ts';
export {Config} from './Config.ts';
export {courseCategoryManager, needCategories} from './CategoryManager.ts';
export {RemoteCourseConfig} from './RemoteCourseConfig.ts';

/** The number by which links open the search of courses. */
const COURSES = 6;

/** Courses in the circle, in the search and among the favourites. */
export function initCourse() {
  void holdUpright();
  initStackPages({
    courseDetails: {
      screen: lazyPage(() => import('./CourseDetailsPage.tsx'), 'CourseDetailsPage'),
      // A course is bought where it is watched.
      formerNames: ['coursePay'],
    },
    coursewarePage: {screen: lazyPage(() => import('./CoursewarePage.tsx'), 'CoursewarePage')},
    myCourse: {screen: lazyPage(() => import('./MyCoursePage.tsx'), 'MyCoursePage')},
    courseActivity: {screen: lazyPage(() => import('./CourseActivityPage.tsx'), 'CourseActivityPage')},
  });
  // The same requirement holds for three pages. The page of a campaign isn't among them.
  const needed = needsLoginFor('登录后看课程');
  initPowerConfig({gotoConfig: {courseDetails: needed, coursewarePage: needed, myCourse: needed}});

  // The function itself is passed on, not its result: the configuration arrives later, and until
  // then the built-in one answers.
  circlePlaces.fill({
    videos: {
      name: '视频',
      isShown: coursesAreShown,
      searchState: COURSES,
      Page: lazyPage(() => import('./PictureGalleryPage.tsx'), 'PictureGalleryPage'),
    },
  });
  minePlaces.fill({
    CourseFavourites: lazyPage(() => import('./CourseFavourites.tsx'), 'CourseFavourites'),
    coursesAreShown,
  });
  // The key has to equal the searchState of the circle's entry above.
  searches.fill({
    [COURSES]: {
      name: '课程',
      hint: '写课程标题里的词，例如：旬空',
      Found: lazyPage(() => import('./FoundCourses.tsx'), 'FoundCourses'),
      isOpen: true,
    },
  });
  void RemoteCourseConfig.init();
  initCourseCategory();
}
