import type {TabPage} from '../../ground/shell/pages.ts';

type Badge = NonNullable<TabPage['badge']>;
const counts: Record<Badge, (() => number)[]> = {news: [], quiCe: [], personal: []};

/** Adds to a tab's unread count. `count` reads observable stores, so the tab follows them. */
export const addBadgeCount = (badge: Badge, count: () => number) => void counts[badge].push(count);

export const badgeCount = (badge: Badge) => counts[badge].reduce((sum, count) => sum + count(), 0);
