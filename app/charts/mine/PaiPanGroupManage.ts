/*
 * Sends changes of groups and charts to the server and tells the rest of the app about them. Each
 * method waits for the reply before it sends an event, so a rejected request announces nothing and
 * reaches the caller, who has to catch it.
 */
import {ask} from '../../ground/network/ask.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Log} from '../../ground/shell/Log.ts';
import {changesOf, type GroupType} from './GroupType.ts';

const {NAME, sendListener} = ListenerManager;
/**
 * The event is named after the list, so changing a group of list 2 reaches only those who listen
 * to "2".
 */
const changed = (groupType: GroupType) => void sendListener(changesOf(groupType), true);
const busy = {busy: true};

/** Changes groups and the charts in them. Every list that shows them hears of it. */
export const PaiPanGroupManage = {
  async savePaiPanGroup(groupName: string, groupType: GroupType) {
    const {succText} = await ask('PaiPanGroupAction', 'saveGroup', {groupName, groupType}, busy);
    changed(groupType);
    Log.warn(succText);
  },

  // The request needs just the group's id; the list's number serves only to name the event. The
  // same holds for deleteGroup.
  async updateGroupName(groupType: GroupType, groupName: string, groupId: number) {
    const {succText} = await ask('PaiPanGroupAction', 'updateGroupName', {groupName, groupId}, busy);
    changed(groupType);
    Log.warn(succText);
  },

  async deleteGroup(groupId: number, groupType: GroupType) {
    const {succText} = await ask('PaiPanGroupAction', 'deleteGroup', {groupId}, busy);
    changed(groupType);
    Log.warn(succText);
  },

  async updatePaiPanGroup(paiPanIds: number[], groupId: number, groupType: GroupType) {
    const {succText} = await ask('PaiPanGroupAction', 'updatePaiPanGroup', {paiPanIds, groupId, groupType}, busy);
    changed(groupType);
    Log.warn(succText);
  },

  // Sends the event for deleted charts and none for groups, so a listener that shows group counts
  // has to hear this one too.
  async deletePaiPanByIds(paiPanIds: number[]) {
    const {succText} = await ask('publicPaiPan', 'deletePaiPanByIds', {paiPanIds}, busy);
    sendListener(NAME.deletePaipan, true);
    Log.warn(succText);
  },

  async cancelAttentionByIds(paiPanIds: number[]) {
    const {succText} = await ask('attentionPaiPan', 'cancelAttentionByIds', {paiPanIds}, busy);
    Log.warn(succText);
    sendListener(NAME.attention, false);
  },
};
