import {keptFiles} from '../platform/keptFiles';
import {randomId} from '../platform/randomId';
import {isNull} from './checks.ts';
import {emitter, ListenerManager} from './ListenerManager.ts';
import {Log} from './Log.ts';
import {currentLogin} from './login.ts';
import {type Entry, Store} from './storage.ts';
import {Toast} from './Toast.ts';

type Name = string | number | null | undefined;
type Owner = Promise<number | undefined>;
type Kept = Entry & {
  id: string | number;
  /** Addresses of files that go when it goes. */
  files?: readonly string[];
  /** The draft that its user had begun before they wrote this one as a guest. It takes its place again when this one has gone. */
  earlier?: Kept;
  request?: Request;
};

/**
 * How the service knows a draft that it has been sent before, also by a run of the app that has ended since. Each wording has an
 * attempt of its own, since nobody knows which of them has arrived.
 */
type Request = {number: string; attempts: Record<string, string>};

/** A picture or a film that somebody has picked. */
type Picked = {path: string; name: string};

/** It has no size: however full the phone is, nobody's draft makes way for something else. */
const store = new Store('draft');
const placeOf = (owner: number | undefined, name: string | number, id: string | number) =>
  store.place(`${owner ?? 'guest'} ${name}`, id);

const find = async (place: string) => (await store.read([place]))[0]?.entry as Kept | undefined;

let isFull = false;

/** Says it once, and again only after something could be kept. */
function tellFull() {
  if (!isFull) Toast.show('存储空间不足，草稿没有保存，请先复制一份');
  isFull = true;
}

/** Changes are made one after another, in the order in which they were asked for. */
async function change(
  owner: Owner,
  name: string | number,
  id: string | number,
  work: (kept?: Kept) => Kept | undefined,
) {
  if (!name || !id) return Log.warn('key or id is null');
  await store.inTurn(async () => {
    const place = placeOf(await owner, name, id);
    const kept = await find(place);
    const next = work(kept);
    if (next) await store.write(place, JSON.stringify(next));
    else await store.drop([place]);
    isFull = false;
    const held = [...(next?.files ?? []), ...(next?.earlier?.files ?? [])];
    for (const file of kept?.files ?? []) if (!held.includes(file)) await keptFiles.remove(file).catch(() => {});
  });
}

const written = (id: string | number, data: unknown, kept?: Kept): Kept => ({...kept, id, data, at: Date.now()});
/** The draft that stood there before a guest's words came into its place. */
const without = (kept?: Kept) => kept?.earlier;

const addressed = (field: Name, id: Name) => ({id: id || field || '', member: field && id ? String(field) : undefined});

/**
 * What users have begun to write and not sent. Pages use `useDraft`, `keepDraft` or `useMediaDraft`; this is for drafts that aren't
 * open. Drafts belong to their user, and a guest's to the device; a guest who logs in takes along what is open. Nothing deletes
 * them to make room: their writer is told when there is none.
 *
 * A record holds one draft, or with both a field and a record id several side by side.
 */
export const drafts = {
  save(name: string | number, value: unknown, field?: Name, recordId?: Name, done?: () => void) {
    const {id, member} = addressed(field, recordId);
    // Written down now: the caller may go on changing what it gave.
    const data = typeof value === 'string' ? value : JSON.parse(JSON.stringify(value ?? null));
    const all = (kept?: Kept) => (member ? {...kept?.data, [member]: data} : data);
    change(currentLogin.owner(), name, id, kept => written(id, all(kept), kept)).catch(tellFull);
    done?.();
  },

  /** Nothing where there is none. */
  async get<T = any>(name: string | number, field?: Name, recordId?: Name): Promise<T | undefined> {
    const {id, member} = addressed(field, recordId);
    const owner = currentLogin.owner();
    if (!id) return undefined;
    const kept = await store.inTurn(async () => find(placeOf(await owner, name, id))).catch(() => undefined);
    return (member ? kept?.data?.[member] : kept?.data) ?? undefined;
  },

  /** Every draft of this name, for a list of them. */
  async all<T = any>(name: string | number): Promise<{id: string | number; value: T; at: number}[]> {
    const owner = currentLogin.owner();
    const found = await store.inTurn(async () =>
      store.read(await store.places(store.place(`${(await owner) ?? 'guest'} ${name}`))),
    );
    const kept = found.map(({entry}) => entry as Kept).filter(({data}) => data != null);
    return kept.map(({id, data, at}) => ({id, value: data, at}));
  },

  /** Its files go with it. */
  clear(name: string | number, field?: Name, recordId?: Name, done?: () => void) {
    const {id, member} = addressed(field, recordId);
    const rest = (kept?: Kept) => {
      const {[member!]: _, ...others} = kept?.data ?? {};
      return kept && {...kept, data: others};
    };
    change(currentLogin.owner(), name, id, member ? rest : without).catch(() => {});
    done?.();
  },

  /** For a page that closes: keeps what is there, and nothing of what is empty. */
  firmWind(name: string | number, value: unknown, field?: Name, recordId?: Name, done?: () => void) {
    const isEmpty = value == null || (!Object.keys(Object(value)).length && isNull(value));
    if (isEmpty) drafts.clear(name, undefined, recordId || field, done);
    else drafts.save(name, value, field, recordId, done);
  },

  /**
   * Copies a picked picture or film, of whatever size, and answers its lasting address, `kept:…`, for the draft to remember. It
   * is the draft's, and goes with it. `uploadFiles` takes such an address, and `keptFiles.shown` makes one for pictures and players
   * of it. Fails where there is no room.
   */
  keepFile: (name: string, id: string | number, file: Picked) => keepFile(currentLogin.owner(), name, id, file),

  /** Lets go of the files that a draft doesn't speak of any more. */
  keepOnly: (name: string, id: string | number, files: readonly string[]) =>
    keepOnly(currentLogin.owner(), name, id, files),
};

/** A draft that is being sent: where it is kept, and what its writer sees of it. */
export type Sent = {place: readonly [name: string, id: string | number]; words: unknown};

/**
 * The id for the request that sends a draft. It stays the same until there is an answer, but for its last part, which stands for the
 * words.
 */
export async function requestOf({place: [name, id], words: written}: Sent) {
  const words = JSON.stringify(written);
  let number = randomId();
  let attempt = randomId().slice(0, 8);
  await change(currentLogin.owner(), name, id, kept => {
    const earlier = kept?.request;
    number = earlier?.number ?? number;
    attempt = earlier?.attempts[words] ?? attempt;
    const request = {number, attempts: {...earlier?.attempts, [words]: attempt}};
    return {id, data: undefined, at: Date.now(), ...kept, request};
  }).catch(() => {});
  return `${number}.${attempt}`;
}

/** The service has answered, so that the next one to be sent from there is another. */
export const forgetRequest = ({place: [name, id]}: Sent) =>
  change(currentLogin.owner(), name, id, kept => kept && {...kept, request: undefined}).catch(() => {});

function keepOnly(owner: Owner, name: string, id: string | number, files: readonly string[]) {
  const rest = (kept?: Kept) => kept && {...kept, files: kept.files?.filter(file => files.includes(file))};
  change(owner, name, id, rest).catch(() => {});
}

async function keepFile(owner: Owner, name: string, id: string | number, file: Picked) {
  const address = `kept:${randomId()}${/\.\w{1,5}$/.exec(file.name)?.[0] ?? ''}`;
  await keptFiles.keep(address, file.path);
  try {
    await change(owner, name, id, kept => ({
      ...written(id, kept?.data, kept),
      files: [...(kept?.files ?? []), address],
    }));
  } catch (error) {
    await keptFiles.remove(address);
    throw error;
  }
  return address;
}

const PAUSE = 400;

/** Drafts of guests whose pages are open. */
const guests = new Set<Draft<any>>();

/**
 * A draft while its page is open. It belongs to the user for whom the page was opened, even if somebody else is logged in when it
 * closes. Only a guest who logs in meanwhile, such as to publish it, takes it along.
 */
export class Draft<T> {
  private readonly name: string;
  private readonly id: string | number;
  private readonly restore: (kept: T) => void;
  private owner: Owner;
  private latest: {value: T | undefined} | undefined;
  /** The storage has refused to tell what was kept. */
  private isUnread = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  /** `restore` hears what was kept earlier. It may come after the first signs of somebody who writes already. */
  constructor(name: string, id: string | number, restore: (kept: T) => void) {
    this.name = name;
    this.id = id;
    this.restore = restore;
    this.owner = currentLogin.owner();
    if (currentLogin.userId() === undefined) guests.add(this);
    void this.load();
  }

  private async load() {
    const {owner, name, id} = this;
    let kept = await this.read().catch(() => void (this.isUnread = true));
    // Nothing was left of what had taken its place.
    if (kept?.earlier && !kept.data) {
      await change(owner, name, id, without).catch(() => {});
      kept = kept.earlier;
    }
    if (kept?.data != null) this.restore(kept.data);
  }

  private read() {
    const {owner, name, id} = this;
    return store.inTurn(async () => find(placeOf(await owner, name, id)));
  }

  /** What is kept now, whichever tab has written it. Nothing at all where one of them has sent it. */
  async kept(): Promise<{value: T | undefined} | undefined> {
    this.keep();
    const kept = await this.read();
    return kept && {value: kept.data ?? undefined};
  }

  /** Kept as soon as its writer pauses. */
  write(value: T | undefined) {
    this.latest = {value};
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.keep(), PAUSE);
  }

  /** Keeps now what would wait for a pause. */
  keep() {
    clearTimeout(this.timer);
    const {latest, owner, name, id} = this;
    this.latest = undefined;
    if (!latest) return;
    const {value} = latest;
    const isEmpty = value === undefined || value === '';
    change(owner, name, id, kept => {
      // Nobody has seen it, so it comes back when this one has gone.
      const unseen = this.isUnread && kept;
      this.isUnread = false;
      if (unseen) return isEmpty ? unseen : {...written(id, value), earlier: unseen};
      return isEmpty && !kept?.files?.length && !kept?.earlier ? undefined : written(id, value, kept);
    }).catch(tellFull);
  }

  keepFile = (file: Picked) => keepFile(this.owner, this.name, this.id, file);

  keepOnly = (files: readonly string[]) => keepOnly(this.owner, this.name, this.id, files);

  /** The service has taken it, and not before. */
  sent() {
    clearTimeout(this.timer);
    this.latest = undefined;
    change(this.owner, this.name, this.id, without)
      .then(() => this.load())
      .catch(() => {});
  }

  close() {
    this.keep();
    guests.delete(this);
  }

  /** The writer's earlier draft as this user waits until this one has gone. */
  goWith(userId: number) {
    this.keep();
    const {name, id} = this;
    const former = this.owner;
    this.owner = former.then(owner => owner ?? userId);
    const move = async () => {
      // The phone kept their login, and the service has only now confirmed it.
      if ((await former) !== undefined) return;
      const [from, to] = [undefined, userId].map(owner => placeOf(owner, name, id));
      const guest = await find(from);
      if (!guest) return;
      await store.write(to, JSON.stringify({...guest, earlier: await find(to)} satisfies Kept));
      await store.drop([from]);
    };
    void store.inTurn(move).then(() => this.load(), tellFull);
  }
}

emitter.addListener(ListenerManager.NAME.login, () => {
  const userId = currentLogin.userId();
  if (userId === undefined) return;
  for (const draft of guests) draft.goWith(userId);
  guests.clear();
});

emitter.addListener('accountDeleted', userId => {
  const forget = async () => {
    const places = await store.places(`${store.place(String(userId)).slice(0, -1)} `);
    const kept = (await store.read(places)).map(({entry}) => entry as Kept);
    await store.drop(places);
    for (const file of kept.flatMap(({files = [], earlier}) => [...files, ...(earlier?.files ?? [])]))
      await keptFiles.remove(file).catch(() => {});
  };
  store.inTurn(forget).catch(() => {});
});
