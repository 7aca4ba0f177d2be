import {onTestFinished, vi} from 'vitest';

/** Gives every view this size; the test browser itself lays nothing out. */
export function layOut({width = 0, height = 0}) {
  const sizes = [
    vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(width),
    vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(height),
  ];
  vi.stubGlobal(
    'ResizeObserver',
    class {
      private readonly report: (entries: object[]) => void;
      constructor(report: (entries: object[]) => void) {
        this.report = report;
      }
      /**
       * Reports from a timer, so the callback never runs inside observe itself.
       */
      observe = (target: Element) => void setTimeout(() => this.report([{target}]));
      unobserve() {}
      disconnect() {}
    },
  );
  onTestFinished(() => {
    for (const size of sizes) size.mockRestore();
  });
}
