import {currentLogin} from '../../ground/shell/login.ts';
import {Rewards} from '../question/index.ts';
import type {Post} from './records.ts';

/** The people who have thanked the writer. */
export const Thanks = ({rewards}: Pick<Post, 'rewards'>) => (
  <Rewards rewards={rewards} viewerId={currentLogin.userId() ?? 0} />
);
