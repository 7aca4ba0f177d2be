import type {Feature} from '../feature.ts';
import {giveBack} from './ledger.ts';
import {ledgerTables} from './tables.ts';

export {BillKind} from './billKinds.ts';
export {
  type Account,
  awaitedBy,
  balanceOf,
  book,
  boughtPart,
  cameBackOf,
  cancelOwed,
  coinsOf,
  forgetOwed,
  giftsOf,
  giveBack,
  hold,
  mendTransfers,
  owe,
  payOwed,
  purseNews,
  purseOf,
  share,
  SHORT_OF_COINS,
  tellOwners,
  tillOf,
  type Transfer,
  withdrawableOf,
} from './ledger.ts';
export {costOf, earnAgain, isRecent, NO_ORDER, payBack, takeBack} from './undoing.ts';

export const ledger: Feature = {
  tables: ledgerTables,
  jobs: {heldMoney: ({name}: {name: string}, {db}) => void giveBack(db, name)},
};
