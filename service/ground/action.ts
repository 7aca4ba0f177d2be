import {z} from 'zod';
import type {Database} from './database.ts';
import {fromOutside} from './fromOutside.ts';
import {type Limit, MOST_JSON} from './limits.ts';
import type {FileStore} from './files/store.ts';
import type {Outbox} from './outbox.ts';
import type {Push} from './push/push.ts';
import type {Session} from './sessions.ts';
import type {LocaleName} from '../../markup/phrasebook/locales.ts';

export {Refusal, refuse, refuseField} from './refusal.ts';

/** What a handler may use besides its parameters. */
export type Context = {
  db: Database;
  outbox: Outbox;
  /** What people have uploaded. */
  files: FileStore;
  /** Sent once the action has succeeded. */
  push: Push;
  /** The device that sent the request, as it names itself. Good for counting, never for rights. */
  device: string;
  /** Whose line the request came over: a household's, or that of a whole village. */
  network: string;
  /** What its user reads, for letters that go out. */
  language: LocaleName;
};

/** What it takes to change something and tell people of it: handlers and jobs have it. */
export type Teller = Pick<Context, 'db' | 'push'>;
/** The caller comes from the session, never from a parameter. */
type GuestContext = Context & {userId: number | undefined; session: Session | undefined};
export type UserContext = Context & {userId: number; session: Session};

export type Shape = z.ZodRawShape;
type Given<S extends Shape> = z.input<z.ZodObject<S>>;
type Parsed<S extends Shape> = z.output<z.ZodObject<S>>;

/** What an action may say of itself beside what it takes. */
type Rules = Limit & {
  /** Done twice it comes to the same, such as a setting: its reply isn't kept for a repeated attempt. */
  isRepeatable?: boolean;
  /** Also for the purse of a device whose user has no account (`session.isGuest`). */
  opensPurse?: boolean;
  /** The reply lets its reader into the account, so phones don't keep it as something that was read. */
  isSecret?: boolean;
  /** See `reading`. */
  isReading?: boolean;
};

export type Action<Params = any, Reply extends object = any> = {
  /** Who may call it. */
  access: 'user' | 'anyone';
  shape: z.ZodObject;
  /** A slow handler waits for something and opens its own transactions. */
  slow: boolean;
  rules: Rules;
  handle(params: any, context: any): Reply | Promise<Reply>;
  /** Never set: it carries the caller's types. */
  types?: (params: Params) => Reply;
};

/** Never a promise: the code behind it would run after the transaction. */
type Payload = object & {then?: never};

/**
 * For an action that only reads, as far as its caller is concerned, and notes something by the way, such as a view. The app keeps
 * its answer, to show it again without a network; it does so by itself where the action's name asks for something (`QUESTIONS`) and
 * nothing was written.
 */
export const reading = <A extends Action>(action: A): A => ({...action, rules: {...action.rules, isReading: true}});

/** An action for logged-in users. The handler is one transaction; what it returns is the reply's payload. */
export function action<S extends Shape, R extends Payload>(
  shape: S,
  handle: (params: Parsed<S>, context: UserContext) => R,
  rules: Rules = {},
): Action<Given<S>, R> {
  return {access: 'user', shape: z.object(shape), slow: false, rules, handle};
}

/** Like `action`, but guests may call it too: `userId` is missing for them. */
export function openAction<S extends Shape, R extends Payload>(
  shape: S,
  handle: (params: Parsed<S>, context: GuestContext) => R,
  rules: Rules = {},
): Action<Given<S>, R> {
  return {access: 'anyone', shape: z.object(shape), slow: false, rules, handle};
}

/**
 * An open action that has to wait, such as for a password's hash, or that keeps something although it refuses, such as a count of
 * failed tries. Changes that belong together go into one `db.transaction`.
 */
export function slowAction<S extends Shape, R extends object>(
  shape: S,
  handle: (params: Parsed<S>, context: GuestContext) => Promise<R>,
  rules: Rules = {},
): Action<Given<S>, R> {
  return {access: 'anyone', shape: z.object(shape), slow: true, rules, handle};
}

/** Like `slowAction`, for logged-in users. */
export function slowUserAction<S extends Shape, R extends object>(
  shape: S,
  handle: (params: Parsed<S>, context: UserContext) => Promise<R>,
  rules: Rules = {},
): Action<Given<S>, R> {
  return {access: 'user', shape: z.object(shape), slow: true, rules, handle};
}

// Form bodies carry only text, so each kind of parameter reads its text form too.

type Numeric = z.ZodType<number, number | string>;

type NumberKind = {(): Numeric; (fallback: number): z.ZodDefault<Numeric>};

/** A whole number. Without a fallback it must be given. */
export const whole: NumberKind = (fallback?: number) => numeric(z.number().int(), fallback);

/** Like `whole`, with a fraction. */
export const decimal: NumberKind = (fallback?: number) => numeric(z.number(), fallback);

/** Text of at most `most` characters; missing reads as empty. */
export function text(most = 1000) {
  return z.union([z.string(), z.number()]).transform(String).pipe(z.string().max(most)).default('');
}

/** "false", "0" and "" are false, as forms write them. */
export function flag(fallback = false) {
  return z
    .union([z.boolean(), z.number(), z.string()])
    .transform(value => !(value === 'false' || value === '0' || !value))
    .default(fallback);
}

/** A list of numbers or texts whose order carries no meaning: the app's form writes them sorted, each as a pair of its own. */
export function list<T extends z.ZodType>(inner: T) {
  const read = (value: unknown) => (value === undefined || value === '' ? [] : [value].flat());
  return z.preprocess(read, z.array(inner)) as unknown as z.ZodType<z.output<T>[], z.input<T>[] | undefined>;
}

type Plain = readonly (string | number | boolean)[];

/**
 * A record or list that a form carries as JSON text. The app writes records so by itself; a plain list whose order matters
 * has to come as text.
 */
export function json<T extends z.ZodType>(inner: T) {
  const parse = (value: unknown, context: z.RefinementCtx) => {
    if (typeof value !== 'string') return value;
    try {
      if (value.length <= MOST_JSON) return JSON.parse(fromOutside(value));
    } catch {
      // It is refused below.
    }
    context.addIssue({code: 'custom', message: 'not JSON'});
    return z.NEVER;
  };
  return z.preprocess(parse, inner) as unknown as z.ZodType<
    z.output<T>,
    (z.input<T> extends Plain ? never : z.input<T>) | string
  >;
}

function numeric(number: z.ZodNumber, fallback?: number) {
  const read = (value: unknown) => {
    if (typeof value !== 'string') return value ?? undefined;
    return value.trim() ? Number(value) : undefined;
  };
  return z.preprocess(read, fallback === undefined ? number : number.default(fallback)) as unknown as Numeric &
    z.ZodDefault<Numeric>;
}
