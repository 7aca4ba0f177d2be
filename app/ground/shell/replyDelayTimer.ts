type Entry = {callback(): void; timer: ReturnType<typeof setTimeout>; startTime: number};

const timerStorage = new Map<number, Entry>();
let lastId = 0;

function run(id: number, callback: () => void, startTime: number, delayTime: number) {
  const fire = () => {
    // Also when it fails, it is over.
    timerStorage.delete(id);
    callback();
  };
  const timer = setTimeout(fire, Math.max(0, startTime + delayTime - Date.now()));
  timerStorage.set(id, {callback, timer, startTime});
}

/** Delays that can be changed and taken back by their number: what appears on a page bit by bit waits here. */
export const replyDelayTimer = {
  start(callback: () => void, delayTime: number) {
    run(++lastId, callback, Date.now(), delayTime);
    return lastId;
  },

  /** The new delay counts from the beginning, too. */
  update(id: number, delayTime: number) {
    const entry = timerStorage.get(id);
    if (!entry) return;
    clearTimeout(entry.timer);
    run(id, entry.callback, entry.startTime, delayTime);
  },

  remove(id: number | undefined) {
    clearTimeout(timerStorage.get(id!)?.timer);
    timerStorage.delete(id!);
  },
};
