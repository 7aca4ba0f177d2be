import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {currentLogin} from '../../ground/shell/login.ts';

export type OwnBoard = Reply<'bzExprBbsAction', 'getBbsListByUserId'>['bbsList'][number];

/** The boards that the user follows or has been let into, with how much is new in each. */
class OwnBoards {
  boards: readonly OwnBoard[] = [];

  constructor() {
    makeAutoObservable<this, 'isKnown'>(this, {boards: observableRef, isKnown: false});
  }

  private isKnown = false;

  /** Boards that are held already do for the moment. */
  async first() {
    if (!this.isKnown) await this.load();
  }

  /** Keeps what it has when the service can't be reached. */
  async load() {
    const userId = currentLogin.userId();
    const boards = currentLogin.isLogged() ? (await ask('bzExprBbsAction', 'getBbsListByUserId')).bbsList : [];
    if (userId === currentLogin.userId()) runInAction(() => Object.assign(this, {boards, isKnown: true}));
  }

  get unreadNum() {
    return this.boards.reduce((sum, {unreadNum}) => sum + unreadNum, 0);
  }
}

export const ownBoards = new OwnBoards();
