import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {onConnected} from '../../ground/platform/connection';
import {Config} from './Config.ts';

type Category = {id: number; name: string};

export const RecommendCategoryValue = -1;

/** The categories of courses, as the service has them. */
class CategoryManager {
  categories: Category[] = [];

  constructor() {
    makeAutoObservable(this, {categories: observableRef});
  }

  get isFetched() {
    return this.categories.length > 0;
  }

  /** For the gallery, where the last one comes first. */
  get pictureCategory() {
    return this.categories.map(({name, id}) => ({name, value: id})).toReversed();
  }

  /** A failure empties the list: what stood there may be gone. */
  async fetchCategories() {
    try {
      const {forms} = await ask('course', 'getForums', {gid: Config.course.gid});
      const categories = forms.map(({forumId: id, forumName}) => ({id, name: forumName.trim()}));
      runInAction(() => (this.categories = categories));
    } catch (failure) {
      runInAction(() => (this.categories = []));
      throw failure;
    }
  }
}

export const courseCategoryManager = new CategoryManager();

/** Asks for the categories unless they are there: a phone that had no network at the start still lacks them. */
export async function needCategories() {
  if (!courseCategoryManager.isFetched) await courseCategoryManager.fetchCategories().catch(() => {});
}

export function initCourseCategory() {
  void needCategories();
  onConnected(() => void needCategories());
}
