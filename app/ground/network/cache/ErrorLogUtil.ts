import {formatTime} from '../../../../almanac/calendar/time.ts';
import {getHotVersion, getVersion} from '../../shell/device.ts';
import {emitter, ListenerManager} from '../../shell/ListenerManager.ts';
import {currentLogin} from '../../shell/login.ts';
import {topPage} from '../../shell/stack.ts';
import {HttpConnection} from '../HttpConnection.ts';
import {ErrorLogDAO, type ErrorReport} from './ErrorLogDAO.ts';

export const ErrorType = {pay: 1} as const;

/** The start has more urgent things to do. */
const RESEND_DELAY = 1000;

/** Tells the service of failed operations, later if it can't be reached now. The user sees nothing of it. */
export const ErrorLogUtil = {
  /** Sends again what earlier runs could not send, and from then on what takes a part of the screen down. */
  init() {
    emitter.addListener(ListenerManager.NAME.broken, error =>
      ErrorLogUtil.save({
        title: '页面出错',
        desc: topPage()?.name,
        error: String((error as Error | undefined)?.stack ?? error),
      }),
    );
    setTimeout(async () => {
      const waiting = await ErrorLogDAO.select().catch(() => []);
      ErrorLogUtil.saveList(waiting, true);
    }, RESEND_DELAY);
  },

  save: (report: ErrorReport) => ErrorLogUtil.saveList([report]),

  saveList(reports: readonly ErrorReport[] = [], isResend = false) {
    if (reports.length) void send(reports, isResend);
  },

  async fillDefault(reports: readonly ErrorReport[]): Promise<ErrorReport[]> {
    const vision = await Promise.all([getVersion(), getHotVersion()])
      .then(([{versionName}, hotVersion]) => `${versionName}(${hotVersion})`)
      .catch(() => '');
    const date = formatTime(new Date(), 'yyyy-MM-dd hh:mm:ss');
    return reports.map(report => ({
      ...report,
      userId: report.userId || currentLogin.userId(),
      vision: report.vision || vision,
      date: report.date || date,
    }));
  },
};

async function send(given: readonly ErrorReport[], isResend: boolean) {
  const reports = await ErrorLogUtil.fillDefault(given);
  const client = new HttpConnection();
  client.isShowState = false;
  client.autoGotoError = false;
  client.autoGotoPage = false;
  try {
    // Columns that were never filled come back from the database as null.
    const errorLogArr = JSON.stringify(reports, (_, value) => value ?? undefined);
    const {isSucc = 0} = await client.syncPostAction('errorLog', 'save', {errorLogArr});
    // A refusal arrives here as well, and must not count as kept.
    if (isResend && isSucc > 0) ErrorLogDAO.delete(reports);
  } catch {
    if (!isResend) ErrorLogDAO.insert(reports);
  }
}
