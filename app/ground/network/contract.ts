import type {Action} from '../../../service/ground/action.ts';
import type {actions} from '../../../service/actions.ts';

// Types only: nothing of the service reaches the app's bundle.
type Actions = typeof actions;

export type Module = keyof Actions & string;
export type ActionName<M extends Module> = keyof Actions[M] & string;

/** The fields beside the payload in every reply. */
export type Envelope = {
  /** 1 done, 2 done with a word for the user, 0 the user must go elsewhere, below 0 refused. */
  isSucc?: number;
  succText?: string;
  errorCode?: number;
  errorMessage?: string;
  redirectPage?: string;
  forcedBindingType?: string | number;
  code?: number;
};

export type Params<M extends Module, A extends ActionName<M>> = Actions[M][A] extends Action<infer P, any> ? P : never;
export type Reply<M extends Module, A extends ActionName<M>> = Envelope &
  (Actions[M][A] extends Action<any, infer R> ? R : never);

/** The parameters may be left out where none must be given. */
export type Given<M extends Module, A extends ActionName<M>> =
  {} extends Params<M, A> ? [params?: Params<M, A>] : [params: Params<M, A>];
