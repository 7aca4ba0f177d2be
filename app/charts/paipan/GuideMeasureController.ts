import {get, put} from '../../ground/shell/storage.ts';
import {getGuideDataSource, type Guide} from './dataSource.ts';

const KEY = 'Guide';
const ID = 'GuideStorage';

const stored = () => get<Guide>(KEY, ID).catch(() => undefined);

/** Leads who reads somebody's question to one of their own of the same kind. */
export const GuideMeasureController = {
  /** Runs once a start. The phone's copy holds until another version has come. */
  async initGuideDataStorage() {
    const [held, fetched] = await Promise.all([stored(), getGuideDataSource().catch(() => undefined)]);
    // An answer that is no such document must not take its place.
    if (Array.isArray(fetched?.guideData) && fetched.version_number !== held?.version_number) put(KEY, ID, fetched);
  },

  /** Kinds are named by their category, alone or with the finer one right behind it. Nothing where none is meant for that. */
  async getDataByType1IdAndType2Id(type1: number, type2?: number | string) {
    const key = type1 && !type2 ? String(type1) : `${type1}${type2 ?? ''}`;
    return (await stored())?.guideData.find(({typeID}) => typeID === key);
  },
};
