import type {TabPage} from '../../ground/shell/pages.ts';

type Badge = NonNullable<TabPage['badge']>;
type Count = {badge: Badge; count: () => number; page?: string};
const counts: Count[] = [];

const sumOf = (found: readonly Count[]) => found.reduce((sum, {count}) => sum + count(), 0);

/**
 * Adds to a tab's unread count, and to the entry that leads to `page`: `addBadgeCount('personal', () => unread, 'userOrder')`.
 * `count` reads observable stores, so both follow them.
 */
export const addBadgeCount = (badge: Badge, count: () => number, page?: string) =>
  void counts.push({badge, count, page});

export const badgeCount = (badge: Badge) => sumOf(counts.filter(known => known.badge === badge));
export const countBehind = (page: string) => sumOf(counts.filter(known => known.page === page));
