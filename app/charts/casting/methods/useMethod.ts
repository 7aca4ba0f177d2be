import {type Ref, useEffect, useImperativeHandle, useLayoutEffect, useState} from 'react';
import type {MethodForm} from '../../paipan/index.ts';
import type {MethodAction, MethodHost} from './MethodAction.ts';

export type MethodProps = MethodHost & {
  /** Tells the form how its cast ended. */
  ref?: Ref<MethodForm>;
};

/** The action of a method form, for as long as the form is shown. */
export function useMethod<Action extends MethodAction<any>, Props extends MethodProps>(
  make: new (host: Props) => Action,
  props: Props,
): Action {
  const [action] = useState(() => new make(props));
  useLayoutEffect(() => action.follow(props));
  useImperativeHandle(props.ref, () => action, [action]);
  useEffect(() => () => action.leave(), [action]);
  return action;
}
