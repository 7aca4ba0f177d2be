type Handler = (payload: any, about?: any) => void;

const handlers = new Map<string, readonly Handler[]>();

/** The one place where the app's parts, and the phone's, tell each other by name what has happened. */
export const emitter = {
  addListener(name: string, handler: Handler) {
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

  /** `about` tells apart those that hear of the same thing: a chart, for one. */
  emit(name: string, payload?: unknown, ...about: [unknown?]) {
    for (const handler of handlers.get(name) ?? []) {
      try {
        handler(payload, ...about);
      } catch (error) {
        // What has happened stays so for the sender and for all others who listen.
        console.error(`event ${name}`, error);
      }
    }
  },
};

export type Subscription = ReturnType<typeof emitter.addListener>;
