type Attributes = Record<string, unknown>;
type StartSettings = {
  enableExceptionLog: boolean;
  logSendWifiOnly: boolean;
  enableGps: boolean;
  enableDebug: boolean;
  appKey: string;
  channel: string;
};

let currentPage: string | undefined;

function pageStart(name: string) {
  if (currentPage !== undefined && currentPage !== name) pageEnd(currentPage);
  currentPage = name;
}

function pageEnd(name: string) {
  if (currentPage === name) currentPage = undefined;
}

/** Nothing leaves the phone through here: what users do is theirs. Pages say what happens all the same. */
export const logEvent = (_id: string, _label: string, _attributes?: Attributes) => {};

export const Statistics = {
  start: (_settings: StartSettings) => {},
  pageStart,
  pageEnd,
  getCurrentPage: () => currentPage,
  logEvent,
};
