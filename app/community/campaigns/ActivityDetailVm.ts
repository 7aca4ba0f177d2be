/*
 * Fetches one campaign by its id through `ActivityModel`.
 */
import {ActivityModel} from './ActivityModel.ts';

export class ActivityDetailVm {
  getDetail = (activityId: number) => ActivityModel.getActivityInfoById(activityId);
}
