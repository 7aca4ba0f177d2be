import {type ReactNode, Suspense} from 'react';
import {Waiting} from '../shell/pages.ts';

/** Shows `fallback` while the code of what stands in it is on its way. */
export const Meanwhile = ({fallback, children}: {fallback?: ReactNode; children: ReactNode}) => (
  <Waiting value={fallback}>
    <Suspense fallback={fallback}>{children}</Suspense>
  </Waiting>
);
