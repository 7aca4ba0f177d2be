import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import {makeFindable} from '../../ground/search.ts';
import {memberId, seedEach} from '../../ground/account/index.ts';
import {lengths, seedFilm} from '../films/index.ts';
import {seededCourses} from './seededCourses.ts';

export function seedCourses(db: Database) {
  const now = Date.now();
  const members = db.all<{id: number}>('SELECT id FROM user ORDER BY id').map(({id}) => id);
  seedEach(db, seededCourses.entries(), ([index, {cover, by, price = 0, days, lessons, paper, ...given}]) => {
    const userId = memberId(db, by);
    const others = members.filter(id => id !== userId);
    const at = now - days * DAY;
    const courseId = db.insert('course', {...given, userId, cover: `/course/${cover}.webp`, price: price * 10, at});
    for (const [place, [title, film]] of lessons.entries()) {
      const duration = lengths[film];
      const filmId = seedFilm(db, 'course', film, duration);
      const lessonId = db.insert('lesson', {courseId, place, title, filmId, duration});
      if (!paper || place) continue;
      const [name, seeded, pages, size] = paper;
      db.insert('courseware', {lessonId, name, seeded, pages, size});
    }
    makeFindable(db, 'course', courseId, [given.subject, given.about, ...lessons.map(([title]) => title)].join(' '));

    // Some of them watch on each day, and more where the course is free or long.
    let effectivePlays = 0;
    const most = 2 + lessons.length + (price ? 0 : 4);
    for (let day = 0; day < Math.min(days, 30); day++)
      for (let viewer = 0; viewer < (day * 7 + index * 5) % most; viewer++) {
        const viewerId = others[(viewer * 3 + day + index) % others.length];
        const watchedOn = dayOf(now - day * DAY);
        effectivePlays += db.run('INSERT OR IGNORE INTO effectivePlay VALUES (?, ?, ?)', courseId, watchedOn, viewerId);
      }
    db.update('course', courseId, {effectivePlays, totalViews: effectivePlays * 3 + 20 + ((index * 37) % 50)});
    for (const userId of others.slice(index % 4, 4 + ((index * 5) % 12)))
      db.insert('courseVote', {courseId, userId, at});
  });
}
