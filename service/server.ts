import {rmSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {seedEach} from './ground/account/index.ts';
import {Database, lockFolder, UPDATE_UNDER_WAY} from './ground/database.ts';
import {features} from './features.ts';
import {deskNews, openDesk} from './ground/desk/index.ts';
import type {Feature} from './ground/feature.ts';
import {FileStore} from './ground/files/index.ts';
import {housekeeping} from './ground/housekeeping.ts';
import {openHttp} from './ground/http.ts';
import {neverReuseIds} from './ground/ids.ts';
import {jobTables, openJobs} from './ground/jobs.ts';
import {tellOwners} from './ground/ledger/index.ts';
import {Outbox} from './ground/outbox.ts';
import {checkFeatures, migrate} from './ground/migrate.ts';
import {openPush} from './ground/push/openPush.ts';
import {addRoutes} from './routes.ts';
import {replyTables} from './ground/replies.ts';
import {searchTables} from './ground/search.ts';
import {sessionTables} from './ground/sessions.ts';
import {providePayments, standIn, standInStore} from './money/orders/index.ts';

export type Settings = {
  /** 0 takes any free port. */
  port: number;
  /** Without a folder everything lives in memory and ends with the service. */
  dataDir?: string;
  /** Folder of the built browser edition. */
  webDir?: string;
  /** Fills an empty database with a small community. */
  seed?: boolean;
  /** Address of the proxy in front. Unless it is named, all guests that it brings count as one. */
  proxy?: string;
  /** In place of the port, a path at which readers bring what they can't answer. */
  socketPath?: string;
};

export type Service = Awaited<ReturnType<typeof startService>>;

export async function startService({port, dataDir, webDir, seed = true, proxy, socketPath}: Settings) {
  const unlock = dataDir ? lockFolder(dataDir) : () => {};
  const db = new Database(dataDir ? join(dataDir, 'ruvazu.db') : ':memory:');
  const outbox = new Outbox(dataDir && join(dataDir, 'outbox.ndjson'));
  const files = new FileStore(db, dataDir);
  const underWay = dataDir && join(dataDir, UPDATE_UNDER_WAY);
  prepareTables(db, seed, progress => {
    console.log(`Bringing the data up to date: ${progress}`);
    if (underWay) writeFileSync(underWay, progress);
  });
  if (underWay) rmSync(underWay, {force: true});
  // A new version may have rebuilt large tables. Nobody waits yet.
  db.shortenLog();
  provideOutside(db);

  // Requests that come by the socket have no address of their own.
  const server = openHttp(socketPath ? address => !address : proxy);
  const {push, ...roads} = await openPush(server.server, db);
  tellOwners(db, push);
  const services = {db, outbox, files, push};
  await addRoutes(server, services, webDir);
  const kinds = Object.assign({}, ...Object.values(features).map(({desk}) => desk));
  openDesk(server, services, kinds, dataDir && join(dataDir, 'desk.key'));
  const jobs = openJobs(services, [housekeeping, deskNews(kinds), ...Object.values(features)]);
  const address = await server.listen(socketPath ? {path: socketPath} : {port, host: '0.0.0.0'});
  return {
    port: socketPath ? 0 : Number(new URL(address).port),
    server: server.server,
    db,
    outbox,
    push,
    files,
    jobs,
    async stop() {
      await jobs.close();
      await roads.close();
      // Requests that have come in get their answer. One that is still being sent by then can't hold us up.
      setTimeout(() => server.server.closeAllConnections(), 500).unref();
      await server.close();
      db.close();
      files.close();
      unlock();
    },
  };
}

/** The work that others do for the service, such as taking payments. */
export const provideOutside = (db: Database) =>
  providePayments({
    AppAlipay: standIn(db, 'AppAlipay'),
    AppWxpay: standIn(db, 'AppWxpay'),
    AppIAPPay: standInStore(db, 'AppIAPPay'),
    AppGooglePay: standInStore(db, 'AppGooglePay'),
  });

/** In place of a feature's name: this community began with people of its own, and wants none from us later either. */
const OWN = 'own';

/** Brings a database to what this service needs. `tell` hears how far an older one has come. */
export function prepareTables(db: Database, seed: boolean, tell?: (progress: string) => void) {
  const ofFeatures = Object.entries(features).map(([name, {tables}]) => [name, tables]);
  const tables = {
    sessions: sessionTables,
    replies: replyTables,
    jobs: jobTables,
    search: searchTables,
    ...(Object.fromEntries(ofFeatures) as Record<string, Feature['tables']>),
    ids: [neverReuseIds],
    seeds: ['CREATE TABLE seeded (feature TEXT PRIMARY KEY) STRICT'],
  };
  checkFeatures(db, tables);
  migrate(db, tables, tell);
  const isSeeded = (name: string) => db.get('SELECT 1 FROM seeded WHERE feature = ?', name) !== undefined;
  if (!seed && !db.get('SELECT 1 FROM seeded')) db.insert('seeded', {feature: OWN});
  if (isSeeded(OWN)) return;
  // A feature that a later version brings fills its part of an older database too.
  for (const [name, feature] of Object.entries(features)) {
    if (!feature.seed || isSeeded(name)) continue;
    db.transaction(() => {
      seedEach(db, [feature], ({seed}) => seed?.(db));
      db.insert('seeded', {feature: name});
    });
  }
}
