import {isNull} from './checks.ts';
import {get as read, put, remove} from './storage.ts';

type Name = string | number | null | undefined;
type Members = Record<string, unknown>;

/**
 * What users have begun to write and not sent. A record holds one draft, or with both a field and a record id several side by
 * side. It stays until its page clears it.
 */
const place = (field: Name, id: Name) => ({id: id || field || '', member: field && id ? String(field) : undefined});

/** Members of one record are changed one after another: else the second change would take the first one back. */
let last: Promise<unknown> = Promise.resolve();
function change(name: string | number, id: string | number, work: (members: Members) => void) {
  last = last.then(async () => {
    const members = await read<Members>(String(name), id, true).catch(() => ({}));
    work(members);
    put(String(name), id, members, undefined, true);
  });
}

export const drafts = {
  save(name: string | number, value: unknown, field?: Name, recordId?: Name, done?: () => void) {
    const {id, member} = place(field, recordId);
    if (member) change(name, id, members => void (members[member] = value));
    else put(String(name), id, value, undefined, true);
    done?.();
  },

  /** Nothing where there is none. */
  async get<T = any>(name: string | number, field?: Name, recordId?: Name): Promise<T | undefined> {
    const {id, member} = place(field, recordId);
    if (!id) return undefined;
    await last;
    const record = await read(String(name), id, true).catch(() => undefined);
    return member ? record?.[member] : record;
  },

  clear(name: string | number, field?: Name, recordId?: Name, done?: () => void) {
    const {id, member} = place(field, recordId);
    if (member) change(name, id, members => void delete members[member]);
    else remove(String(name), id, true);
    done?.();
  },

  /** For a page that closes: keeps what is there, and nothing of what is empty. */
  firmWind(name: string | number, value: unknown, field?: Name, recordId?: Name, done?: () => void) {
    const isEmpty = value == null || (!Object.keys(Object(value)).length && isNull(value));
    if (isEmpty) drafts.clear(name, undefined, recordId || field, done);
    else drafts.save(name, value, field, recordId, done);
  },
};
