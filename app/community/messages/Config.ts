import {addSettings} from '../../ground/shell/Config.ts';

/**
 * Which messages the app takes, and where it lists them. A list of kinds holds those that are wanted; 0 stands for all of them,
 * and negative ones for all but these.
 */
export const Config = addSettings({
  newsConfig: {
    enable: true,
    /** Over the message broker instead of the app's own socket. */
    mqttEnable: false,
    appIds: [0],
    newsList: [{1: [0]}, {2: [0]}] as Record<string, number[]>[],
    zyCircleNewsList: [{3: [0]}] as Record<string, number[]>[],
    systemType1: 2,
    systemPmType2: [-2, -3],
    invitePmType2: [2],
    rewardPmType2: [3],
  },
  /** Whether what the circle says is counted. */
  zyCircle: {enable: true},
  /** The subject of unread conversations whose last words stand out: offers. */
  news: {unReadAwakeningType2List: [3]},
});
