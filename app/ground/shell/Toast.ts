import {slot} from './slot.ts';

const waiting: string[] = [];
const presenter = slot<{show(text: string): void}>({show: text => void waiting.push(text)});

/** A short message over everything that goes away by itself. */
export const Toast = {show: (text: string) => presenter.use.show(text)};

/** The kit draws toasts; those that came before it was there are shown now. */
export function provideToast(show: (text: string) => void) {
  presenter.fill({show});
  waiting.splice(0).forEach(show);
}
