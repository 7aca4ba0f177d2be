import type {Database} from '../../ground/database.ts';
import {putBack, withhold} from '../../ground/desk/index.ts';
import {coverOf} from './opening.ts';
import type {Room} from './rooms.ts';

const instead = {title: '', coverImg: ''};

/** Takes away what an anchor says of their broadcasts. They give others a title and a cover of their own. */
export const removeTitles = (db: Database, {id, userId}: Pick<Room, 'id' | 'userId'>) =>
  withhold(db, coverOf(userId), userId, [
    {table: 'liveRoom', where: ['id', id], instead},
    {table: 'liveRecord', where: ['roomId', id], instead},
  ]);

export const restoreTitles = (db: Database, {userId}: Pick<Room, 'userId'>) => putBack(db, coverOf(userId));
