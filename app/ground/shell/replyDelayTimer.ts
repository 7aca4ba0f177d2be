type Entry = {
  timerEntityId: number;
  callback(): void;
  timer: ReturnType<typeof setTimeout> | undefined;
  /** Counted from `startTime`. */
  delayTime: number;
  startTime: number;
  /** While it is paused. */
  stopTime?: number;
};

const timerStorage = new Map<number, Entry>();
let lastId = 0;

function run(entry: Entry, delay: number) {
  clearTimeout(entry.timer);
  entry.timer = setTimeout(
    () => {
      // Also when it fails, it is over.
      timerStorage.delete(entry.timerEntityId);
      entry.callback();
    },
    Math.max(0, delay),
  );
}

/** Delays that can be paused, changed and taken back by their number: what appears on a page bit by bit waits here. */
export const replyDelayTimer = {
  timerStorage,

  start(callback: () => void, delayTime: number) {
    const entry: Entry = {timerEntityId: ++lastId, callback, timer: undefined, delayTime, startTime: Date.now()};
    timerStorage.set(lastId, entry);
    run(entry, delayTime);
    return lastId;
  },

  pause(id: number) {
    const entry = timerStorage.get(id);
    if (!entry || entry.stopTime) return;
    clearTimeout(entry.timer);
    entry.stopTime = Date.now();
  },

  reStart(id: number) {
    const entry = timerStorage.get(id);
    if (!entry?.stopTime) return;
    const passed = entry.stopTime - entry.startTime;
    entry.startTime = Date.now() - passed;
    entry.stopTime = undefined;
    run(entry, entry.delayTime - passed);
  },

  /** The new delay counts from the beginning, too. */
  update(id: number, delayTime: number) {
    const entry = timerStorage.get(id);
    if (!entry) return;
    entry.delayTime = delayTime;
    if (!entry.stopTime) run(entry, delayTime - (Date.now() - entry.startTime));
  },

  remove(id: number | undefined) {
    clearTimeout(timerStorage.get(id!)?.timer);
    timerStorage.delete(id!);
  },

  /** While it is still to come. */
  returnTimer: (id: number) => timerStorage.get(id),
};
