import {createElement} from 'react';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import type {Master} from './OneToOneSheet.tsx';

/** Lets the user buy a reading by this master: `pointUser({id, name, headPhotoSource})` opens a sheet with its price. */
export async function pointUser(master: Master) {
  if (!(await loggedIn('登录后请大师解读'))) return;
  const {OneToOneSheet} = await import('./OneToOneSheet.tsx');
  showSheet(createElement(OneToOneSheet, {master}));
}
