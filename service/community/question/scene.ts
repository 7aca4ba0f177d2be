import {rememberFaces} from '../../ground/account/index.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {noteReached, reachedIn} from '../../ground/jobs.ts';
import {some} from '../../ground/some.ts';
import {type Chart, hidesOwner, isDeleted, isOwn, offerStateOf, readableChart} from '../../charts/paipan/index.ts';

/** A chart with its viewer. Everything that is sent and allowed below the chart follows from these. */
export type Scene = {
  db: Database;
  chart: Chart;
  viewer: number | undefined;
  isAsker: boolean;
  /** A reward is open: what the asker and a master say to each other is for them alone. */
  isOffering: boolean;
  /** The viewer may not know whose chart it is. */
  hidesAsker: boolean;
  /** For `peopleOf`, which knows whose name the viewer may read. */
  faces: ReturnType<typeof rememberFaces>;
};

/**
 * What the viewer is to the question. Every record below a chart is made from it (`masterReplysOf`, `exprReplysOf`), so that nothing
 * leaves the service that is sealed, unbought, or private between the asker and a master.
 */
export function sceneOf(db: Database, chartId: number, viewer: number | undefined, shareKey = ''): Scene {
  const chart = readableChart(db, chartId, viewer, shareKey);
  return {
    db,
    chart,
    viewer,
    isAsker: isOwn(chart, viewer),
    isOffering: offerStateOf(chart) === 1,
    hidesAsker: hidesOwner(db, chart, viewer, shareKey),
    faces: rememberFaces(db),
  };
}

/** For those who want to add something. */
export function openScene(db: Database, chartId: number, viewer: number, shareKey = ''): Scene {
  const scene = sceneOf(db, chartId, viewer, shareKey);
  if (isDeleted(scene.chart)) refuse('此盘已被删除');
  return scene;
}

/** A question whose reward has ended takes no more answers. */
export const isOver = ({chart}: Scene) => offerStateOf(chart) === 2;

const opener = (viewer: number | undefined, device: string) => (viewer ? `user ${viewer}` : `device ${device}`);

/** Whether all answers lie open to the viewer, not only the first page of them. */
export const isUnLocked = (scene: Scene, device = '') =>
  scene.isAsker ||
  isOver(scene) ||
  scene.db.get(
    'SELECT 1 FROM answersOpened WHERE chartId = ? AND viewer = ?',
    scene.chart.id,
    opener(scene.viewer, device),
  ) !== undefined;

export function unlock({db, chart, viewer}: Scene, device: string) {
  db.run('INSERT OR IGNORE INTO answersOpened VALUES (?, ?)', chart.id, opener(viewer, device));
}

const MOST = 500;

/** Once a reward is over, all answers lie open to everybody. */
export function clearAnswersOpened(db: Database) {
  const ended = db.all<{id: number; at: number}>(
    `SELECT id, offerStopTime AS at FROM chart WHERE paipantype = 0 AND offerStopTime > ? AND offerStopTime < ?
     ORDER BY offerStopTime LIMIT ${MOST}`,
    reachedIn(db, 'answersOpened'),
    Date.now(),
  );
  return some(ended, MOST, ({id, at}) => {
    db.run('DELETE FROM answersOpened WHERE chartId = ?', id);
    noteReached(db, 'answersOpened', at);
  });
}
