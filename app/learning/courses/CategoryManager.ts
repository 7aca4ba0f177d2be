import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {onConnected} from '../../ground/platform/connection';
import {Config} from './Config.ts';

export type Category = {id: number; name: string; logo: string; selected: boolean};

/** The category of live rooms. Nobody contributes films to it. */
export const LiveCategoryValue = -2;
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

  get contributionCategories() {
    return this.categories.filter(({id}) => id !== LiveCategoryValue);
  }

  setCategories(categories: Category[]) {
    this.categories = categories;
  }

  resetCategories() {
    this.categories = this.categories.map(category => ({...category, selected: false}));
  }

  /** A failure empties the list: what stood there may be gone. */
  async fetchCategories() {
    try {
      const {forms} = await ask('course', 'getForums', {gid: Config.course.gid});
      const categories = forms.map(({forumId, forumName, forumLogo}) => ({
        id: forumId,
        name: forumName.trim(),
        logo: forumLogo,
        selected: false,
      }));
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
