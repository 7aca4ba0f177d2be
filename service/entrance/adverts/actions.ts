import {openAction, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';

type AdvertRow = {
  id: number;
  name: string;
  placeCode: number;
  weight: number;
  userType: number;
  pageName: string;
  pageData: string;
  ext: string;
  md5: string;
  shown: number | null;
};

const IMAGE = 1;

export const advertise = {
  /** All adverts. The phone fetches their pictures ahead, checks them, and takes a list anew when its number has changed. */
  getAdvertise: openAction({}, (_, {db}) => {
    const rows = db.all<AdvertRow>(
      `SELECT id, name, placeCode, weight, userType, pageName, pageData, ext, md5, shown FROM advert
       LEFT JOIN advertCount ON advType = 0 AND businessUniqueKey = id ORDER BY id`,
    );
    return {
      version_number: rows.map(({id}) => id).join(),
      advArray: rows.map(({shown, ext, md5, pageData, ...advert}) => ({
        ...advert,
        type: IMAGE,
        pageData: JSON.parse(pageData) as Record<string, unknown>,
        content: {url: `/advert/${md5}.${ext}`, md5},
        advertStatistic: {showNum: shown ?? 0},
      })),
    };
  }),
};

export const advertPicture = (db: Database, md5: string) =>
  db.get<{picture: Uint8Array; ext: string}>('SELECT picture, ext FROM advert WHERE md5 = ?', md5);

type Counted = 'shown' | 'clicked' | 'cast' | 'offered';

/** Only what was published is counted: anybody may call, and must not fill the table. */
function count(db: Database, column: Counted, advType: number, ids: readonly number[]) {
  const published = advType === 1 ? 'notice' : 'advert';
  db.run(
    `INSERT INTO advertCount (advType, businessUniqueKey, "${column}")
     SELECT ?, id, 1 FROM ${published} WHERE id IN (SELECT value FROM json_each(?))
     ON CONFLICT DO UPDATE SET "${column}" = "${column}" + 1`,
    advType === 1 ? 1 : 0,
    JSON.stringify(ids),
  );
  return {};
}

const OFTEN = {most: 500, span: HOUR};
const counting = (column: Counted) =>
  openAction(
    {businessUniqueKey: whole(), advType: whole(0)},
    ({businessUniqueKey, advType}, {db}) => count(db, column, advType, [businessUniqueKey]),
    OFTEN,
  );

export const advertStatistic = {
  addShowStatistic: counting('shown'),
  addClickStatistic: counting('clicked'),
  addGuidePaiPanStatistic: counting('cast'),
  addGuideOfferStatistic: counting('offered'),
  /** Ids with a comma behind each. */
  batchAddShowNun: openAction(
    {businessUniqueKeys: text(), advType: whole(0)},
    ({businessUniqueKeys, advType}, {db}) =>
      count(db, 'shown', advType, businessUniqueKeys.split(',').filter(Boolean).map(Number)),
    OFTEN,
  ),
};
