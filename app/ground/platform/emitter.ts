/**
 * Every event by its name, with what its listeners are told. A feature declares its own events beside the code that sends them:
 * `declare module '…/platform/emitter.ts' { interface Events { notesChanged: {chartId: number} } }`. `void` stands for an event
 * that tells nothing, and `| undefined` makes the payload optional. Names that several features use stand in
 * `ListenerManager.NAME`.
 */
export interface Events {}
export type EventName = keyof Events & string;

/** `about` tells apart those that hear of the same thing: a chart, for one. */
type Told<Name extends EventName> = undefined extends Events[Name]
  ? [payload?: Events[Name], about?: number]
  : [payload: Events[Name], about?: number];
type Handler<Name extends EventName> = (payload: Events[Name], about?: number) => void;

const handlers = new Map<string, readonly ((...told: any[]) => void)[]>();

/**
 * Tells all parts of the app what has happened: `emitter.emit('notesChanged', {chartId})` reaches everything that called
 * `emitter.addListener('notesChanged', …)`.
 */
export const emitter = {
  addListener<Name extends EventName>(name: Name, handler: Handler<Name>) {
    // A new list each time, so that subscribing or leaving during an event doesn't disturb its delivery.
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
        // The event stays true for the sender and for all others who listen.
        console.error(`event ${name}`, error);
      }
    }
  },
};

export type EventPayload<Name extends EventName> = Told<Name>;
export type Subscription = {remove(): void};
