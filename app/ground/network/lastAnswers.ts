import {slot} from '../shell/slot.ts';

/** A request as it is known again: by its user, 0 for guests, and by what was asked. */
export type Asked = {userId: number; domainKey: string; params: Record<string, unknown>};
export type LastAnswer = {text: string; at: number};

declare module '../platform/emitter.ts' {
  interface Events {
    /** There was no network, and the phone has answered as the service did at that time. `isPressed`: for the page that opens next. */
    answeredByPhone: {question: string; at: number; isPressed: boolean};
    /** The service has answered this question since. */
    answeredAnew: string;
  }
}

const phone = slot({
  keep: (_asked: Asked, _text: string) => {},
  /** It isn't true any more, and nothing has come in its place. */
  forget: (_asked: Asked) => {},
  find: async (_asked: Asked): Promise<LastAnswer | undefined> => undefined,
});

/** What the service has answered last. The cache that keeps it comes after the first screen. */
export const lastAnswers = phone.use;
export const provideLastAnswers = phone.fill;
