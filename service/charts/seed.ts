import type {Database} from '../database.ts';

export function seedCharts(_db: Database) {}
