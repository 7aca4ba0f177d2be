/**
 * Every event by its name, with what its listeners are told. Each feature declares its own, beside what sends them:
 * `declare module '…/platform/emitter.ts' { interface Events { notesChanged: {chartId: number} } }`. One that tells nothing takes
 * `void`; `| undefined` makes the payload optional.
 */
export interface Events {}
export type EventName = keyof Events & string;

/** `about` tells apart those that hear of the same thing: a chart, for one. */
type Told<Name extends EventName> = undefined extends Events[Name]
  ? [payload?: Events[Name], about?: number]
  : [payload: Events[Name], about?: number];
type Handler<Name extends EventName> = (payload: Events[Name], about?: number) => void;

const handlers = new Map<string, readonly ((...told: any[]) => void)[]>();

/** The one place where the app's parts, and the phone's, tell each other by name what has happened. */
export const emitter = {
  addListener<Name extends EventName>(name: Name, handler: Handler<Name>) {
    // A new list each time: whoever subscribes or leaves during an event doesn't disturb its delivery.
    handlers.set(name, [...(handlers.get(name) ?? []), handler]);
    let subscribed = true;
    return {
      remove() {
        if (!subscribed) return;
        subscribed = false;
        const left = [...(handlers.get(name) ?? [])];
        left.splice(left.indexOf(handler), 1);
        if (left.length) handlers.set(name, left);
        else handlers.delete(name);
      },
    };
  },

  emit<Name extends EventName>(name: Name, ...told: Told<Name>) {
    for (const handler of handlers.get(name) ?? []) {
      try {
        handler(...told);
      } catch (error) {
        // What has happened stays so for the sender and for all others who listen.
        console.error(`event ${name}`, error);
      }
    }
  },
};

export type EventPayload<Name extends EventName> = Told<Name>;
export type Subscription = {remove(): void};
