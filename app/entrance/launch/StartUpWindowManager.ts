import {topPage} from '../../ground/shell/stack.ts';

/** Shows something, if there is something to show, and answers when it has closed whether the next one may come. */
type StartUpWindow = () => Promise<boolean>;

let isInit = false;

/** Windows that come up by themselves after the launch: one at a time, in their order. */
export const StartUpWindowManager = {
  /** Acts once. A window that fails ends the run: the user has more to do than to look at faults. */
  async init(windows: readonly StartUpWindow[]) {
    if (isInit) return;
    isInit = true;
    for (const show of windows) if (!(await show().catch(() => false))) return;
  },
};

/** A user who has gone on to a page already, or has come by a link, is left in peace. */
export const whileHome =
  (show: StartUpWindow): StartUpWindow =>
  async () =>
    topPage()?.name === 'Home' ? show() : true;
