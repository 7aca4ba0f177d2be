import {makeAutoObservable} from 'mobx';
import {LoginContext} from './LoginContext.ts';

export const UserProfileExamineStatus = {
  EXAMINING: 1,
  REJECT: 2,
  EXAMINED: 3,
  1: 'EXAMINING',
  2: 'REJECT',
  3: 'EXAMINED',
} as const;

type UserProfile = {profile: string; examineStatus: 1 | 2 | 3};
type UserData = {
  id: number | string;
  userLabel?: unknown[];
  userGoodType?: unknown[];
  userProfile?: UserProfile | null;
};

/** The logged master's own labels, chart types and profile text. */
export class MasterUserDataStore {
  userLabel: unknown[] = [];
  userType: unknown[] = [];
  userProfile: UserProfile | null = null;

  constructor() {
    makeAutoObservable(this);
  }

  /** Records of other masters change nothing. */
  setUserData({id, userLabel = [], userGoodType = [], userProfile = null}: UserData) {
    if (!LoginContext.isLoginUser(id)) return;
    this.userLabel = userLabel;
    this.userType = userGoodType;
    this.userProfile = userProfile;
  }

  hasUserLabel() {
    return this.userLabel.length > 0;
  }

  hasUserType() {
    return this.userType.length > 0;
  }

  setUserLabel(list: unknown[]) {
    this.userLabel = list;
  }

  setUserType(list: unknown[]) {
    this.userType = list;
  }

  setUserProfile(profile: string) {
    const {examineStatus = UserProfileExamineStatus.EXAMINING} = this.userProfile ?? {};
    this.userProfile = {profile, examineStatus};
  }

  clean() {
    this.userLabel = [];
    this.userType = [];
    this.userProfile = null;
  }
}

export const masterUserDataStore = new MasterUserDataStore();
