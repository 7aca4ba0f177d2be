import {observable, runInAction} from 'mobx';
import {Platform} from 'react-native';
import {LoginContext, readGroups} from '../../ground/account/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {HttpConnection} from '../../ground/network/HttpConnection.ts';
import {isGroupPower} from '../../ground/network/serverConfig.ts';
import {Config} from './Config.ts';

/** What the service says of courses, beside what is for sale. */
type Document = {
  isShowCourse: boolean;
  groupIds: readonly number[];
  contributionMoney: readonly number[];
  levelMoneyArray: readonly {moneys: readonly number[]}[];
  /** Seconds after which a play counts. */
  effectiveTime: number;
};

const name = Platform.OS === 'ios' ? 'newConfigIos.json' : 'newConfig.json';
const configPath = `/templates/v2/tpls/app/vellomarch/course/config/${name}?timeStamp=`;

const builtIn: Document = {
  isShowCourse: false,
  groupIds: [],
  contributionMoney: [],
  levelMoneyArray: [],
  effectiveTime: 15,
};
const document = observable.box<Document>(builtIn, {deep: false});

export const RemoteCourseConfig = {
  get: () => document.get(),

  /** Without an answer what is built in goes on to hold. */
  async init() {
    const client = new HttpConnection();
    client.isShowState = false;
    client.autoGotoError = false;
    const fetched = await client
      .syncGetDataSource<Partial<Document>>(DomainUtil.getUrl(configPath + Date.now()))
      .catch(() => undefined);
    if (!fetched?.groupIds) return;
    runInAction(() => document.set({...builtIn, ...fetched}));
  },

  /** Whether the logged user is shown courses. */
  checkCourseShow() {
    const {isShowCourse, groupIds} = document.get();
    if (!LoginContext.isLogged() || !isShowCourse) return false;
    return !groupIds.length || isGroupPower(readGroups(LoginContext.getUserIdentity().groupIds), groupIds);
  },
};

/** Guests may look at the gallery of an edition that has one. */
export const coursesAreShown = () => Config.isShowCourse || RemoteCourseConfig.checkCourseShow();
