import {router} from '../shell/router.ts';
import {Loaded, type LoadedProps} from './Loaded.tsx';
import {Page} from './Page.tsx';

/** For a page whose own frame, such as its footer, needs what is loaded. Until then a plain one has the title and the way back. */
export const LoadedPage = <T,>({title, ...loaded}: Omit<LoadedProps<T>, 'frame' | 'onLeave'> & {title: string}) => (
  <Loaded {...loaded} onLeave={() => router.goBack()} frame={state => <Page title={title}>{state}</Page>} />
);
