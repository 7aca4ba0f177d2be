import {openAction} from '../../ground/action.ts';
import {birthShape, readBirth} from './birth.ts';
import {saveChart} from './casting.ts';
import {chartPage, ownChart, unsaved} from './chart.ts';
import {FOUR_PILLARS, ZIWEI} from './chartTypes.ts';

/** Draws up a chart of a birth, and keeps it for a logged-in user who asks for that. */
const cast = (paiPanTypeId: number) =>
  openAction(birthShape, ({autoSave, ...given}, {db, userId}) => {
    const birth = readBirth({autoSave, ...given}, paiPanTypeId);
    if (!autoSave || userId === undefined) return {...chartPage(db, unsaved(birth, userId), userId), pid: 0};
    const pid = saveChart(db, userId, birth);
    return {...chartPage(db, ownChart(db, pid, userId), userId), pid};
  });

export const bzPaipan = {qigua: cast(FOUR_PILLARS)};
export const zhiWeiAction = {qigua: cast(ZIWEI)};
