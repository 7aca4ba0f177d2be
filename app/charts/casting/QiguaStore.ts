import {makeAutoObservable} from 'mobx';

/** The question that is being put, until a chart has been cast for it. Blanks at its ends count for nothing, but may be typed. */
class CastingQuestion {
  description = '';
  myDescribe = '';
  hePanTitle = '';

  constructor() {
    makeAutoObservable(this);
  }

  get() {
    return this.description;
  }

  set(text: string) {
    this.description = text;
  }

  setMyDescribe(text: string) {
    this.myDescribe = text;
  }

  /** The title of a chart of two people. */
  getHePanTitle() {
    return this.hePanTitle;
  }

  setHePanTitle(text: string) {
    this.hePanTitle = text;
  }

  remove() {
    this.description = this.myDescribe = this.hePanTitle = '';
  }
}

export const QiguaStore = new CastingQuestion();
