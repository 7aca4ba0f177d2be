import type {ComponentType, ReactElement} from 'react';
import {alert} from './overlays/alert.ts';

const UNFILLED = '请在私有文件中初始化后使用';

type View = ComponentType<any> | undefined;

/** What each place holds until a feature fills it. */
const slots = {
  GuaXiang: undefined as View,
  BzGuaXiang: undefined as View,
  PaiPanComponent: undefined as View,
  XsPaipanComponent: undefined as View,
  JoinSameFateCircle: undefined as View,
  SameFateCircleNews: undefined as View,
  checkWordsPass: (_first?: unknown, _second?: unknown, _third?: unknown): boolean => true,
  QiuCeGuideNavigation: undefined as View,
  changePaiPanResultVersion: (): void => alert(UNFILLED),
  getShanCeDataSource(_type: number): Promise<{qiuCeArray: unknown[]}> {
    alert(UNFILLED);
    return Promise.reject(new Error(UNFILLED));
  },
  VipReleaseGuide: undefined as View,
  OfferUpButton: undefined as View,
  getMasterLevel: (): number | undefined => undefined,
};

type Slots = typeof slots;
type Fillers = {
  [Name in keyof Slots as Name extends 'getMasterLevel' ? 'initMasterLevel' : `init${Capitalize<Name>}`]: <
    T extends Slots[Name],
  >(
    value: T,
  ) => T;
};

const fillers = Object.fromEntries(
  Object.keys(slots).map(name => [
    name === 'getMasterLevel' ? 'initMasterLevel' : `init${name[0].toUpperCase()}${name.slice(1)}`,
    (value: unknown) => Object.assign(PrivateComponent, {[name]: value}) && value,
  ]),
) as Fillers;

/**
 * Views and functions that features give to the kit and to each other, so that none has to import the other. `initGuaXiang(view)`
 * fills the place `GuaXiang` and returns the view.
 */
export const PrivateComponent: Slots &
  Fillers & {personalDataPageBtnArray: ReactElement[]; putPersonalDataPageBtn(button: ReactElement): number} = {
  ...slots,
  ...fillers,
  personalDataPageBtnArray: [],
  putPersonalDataPageBtn: button => PrivateComponent.personalDataPageBtnArray.push(button),
};
