import {type Kind, NAMED} from '../../ground/shown.ts';
import {AuditStatus, type Course, holdingsOf} from './course.ts';

/** The same as `courseRow` says, for many courses. */
const wordsFor: Kind['wordsFor'] = (db, found, viewer) => {
  const ids = found.map(({id}) => id);
  const courses = db.each<Course>('id', `SELECT * FROM course WHERE id ${NAMED}`, ids);
  const holding = viewer === undefined ? undefined : holdingsOf(db, ids.flatMap(courses), viewer);
  return ({id, content}) => {
    const [course] = courses(id);
    const isOpen = course.auditStatus === AuditStatus.PASS || course.userId === viewer || holding?.(course).isBought;
    return isOpen ? content : undefined;
  };
};

export const shownCourses: Record<string, Kind> = {
  course: {sql: `SELECT id, userId, subject AS content FROM course WHERE id ${NAMED}`, wordsFor},
};
