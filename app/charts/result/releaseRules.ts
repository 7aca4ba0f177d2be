type Bar = {
  isLogged: boolean;
  isSave: boolean;
  /** The chart has been published. */
  isPaipanType: boolean;
};

/** What the bar at the foot of a chart's page offers. */
export const releaseParts = ({isLogged, isSave, isPaipanType}: Bar) => ({
  save: !isSave || !isLogged,
  release: !isPaipanType || !isLogged,
});
