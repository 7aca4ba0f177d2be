import {userZyDataStore} from '../../ground/account/index.ts';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {questionPlaces} from './places.ts';
import type {Thread} from './Thread.ts';

/** Leads to where an answer is written, with a seat where one is needed, or to the exam that comes before. */
export async function answer(thread: Thread) {
  if (!(await loggedIn(t('bus.question.loginToWrite')))) return;
  if (!userZyDataStore.isPassExam()) return leadTo('startExamPage');
  const {id, user} = thread.chart;
  const {takePlace} = questionPlaces.use;
  if (takePlace && thread.data?.takesPlace) {
    if (!(await takePlace(id))) return;
    thread.store.notePlace();
  }
  thread.pen.write({kind: 'joinDisscuss', to: {id: user.id, nickName: user.name}});
}
