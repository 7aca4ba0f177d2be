/*
 * Builds the `expo` object that the bundle finds among its globals: base classes for events and
 * shared objects, and native modules by name. Requests go out through the function passed in, SQL
 * runs on Node's own SQLite in memory, and secrets live in a Map, so nothing outlasts the phone it
 * was made for. Most other modules only answer questions about permissions. Modules are finally
 * copied onto an emitter and wrapped by lenient().
 */
import {randomFillSync, randomUUID} from 'node:crypto';
import {DatabaseSync, type StatementSync} from 'node:sqlite';
import {lenient} from './lenient.ts';
import {PHOTO} from './photo.ts';

type Listener = (...payload: unknown[]) => void;

class EventEmitter {
  /**
   * Sets, so a listener added twice to an event is called once and one removal is enough.
   */
  private readonly listeners: Record<string, Set<Listener>> = {};
  /**
   * Makes the set at first use, so that removing, counting or emitting works for an event nobody
   * has listened to.
   */
  private of = (event: string) => (this.listeners[event] ??= new Set());

  addListener(event: string, listener: Listener) {
    this.of(event).add(listener);
    return {remove: () => this.removeListener(event, listener)};
  }
  removeListener(event: string, listener: Listener) {
    this.of(event).delete(listener);
  }
  removeAllListeners(event: string) {
    this.of(event).clear();
  }
  listenerCount(event: string) {
    return this.of(event).size;
  }
  emit(event: string, ...payload: unknown[]) {
    // Walks the live set: a listener removed by an earlier one is no longer called, and one that
    // throws keeps the rest from hearing the event.
    for (const listener of this.of(event)) listener(...payload);
  }
}

class NativeModule extends EventEmitter {}
class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}
/**
 * Accepts the calls of a player but plays nothing; seekTo() resolves without moving anywhere.
 */
class Player extends SharedObject {
  play() {}
  pause() {}
  async seekTo() {}
}

/** A request's answer, which comes whole. */
class NativeResponse extends SharedObject {
  /**
   * These values hold until NativeRequest.start() writes the answer over them.
   */
  status = 0;
  statusText = '';
  url = '';
  redirected = false;
  bodyUsed = false;
  _rawHeaders: [string, string][] = [];
  body = new Uint8Array();

  startStreaming = async () => this.body;
  /**
   * Right only while `body` spans its whole buffer, as the one made in start() does; a view of a
   * part would hand out the surrounding bytes too.
   */
  arrayBuffer = async () => this.body.buffer;
  text = async () => new TextDecoder().decode(this.body);
  cancelStreaming() {}
}

type Start = {method?: string; headers?: [string, string][]};

/** The rows of a query; the first one comes with the answer, the others are asked for. */
class NativeStatement extends SharedObject {
  /**
   * Set by prepare(), which has to come before any other call that uses the statement.
   */
  private statement!: StatementSync;
  private rows: unknown[][] = [];

  prepare(statement: StatementSync) {
    this.statement = statement;
    // Rows come as arrays in column order, so two columns of the same name both survive.
    statement.setReturnArrays(true);
  }
  runSync(_: unknown, values: Record<string, any> | any[]) {
    // Values are bound by position: an object's keys are dropped and only their order counts.
    const given = Object.values(values);
    // A statement with result columns is read, any other is run for its counts. Reading reports 0
    // for both the row id and the changes.
    const reads = this.statement.columns().length > 0;
    // Fetches all rows at once. Of three, the first leaves as `firstRowValues`, stepAsync() hands
    // out the second and third, and then null marks the end.
    this.rows = reads ? (this.statement.all(...given) as unknown as unknown[][]) : [];
    const {lastInsertRowid, changes} = reads ? {lastInsertRowid: 0, changes: 0} : this.statement.run(...given);
    return {
      lastInsertRowId: Number(lastInsertRowid),
      changes: Number(changes),
      firstRowValues: this.rows.shift() ?? [],
    };
  }
  runAsync = async (...given: Parameters<NativeStatement['runSync']>) => this.runSync(...given);
  stepAsync = async () => this.rows.shift() ?? null;
  /**
   * Takes what is left and empties the list, so a later stepAsync() gives null.
   */
  getAllAsync = async () => this.rows.splice(0);
  getColumnNamesAsync = async () => this.statement.columns().map(({name}) => name);
  async resetAsync() {}
  async finalizeAsync() {}
}

class NativeDatabase extends SharedObject {
  /**
   * Each instance has a database of its own that starts empty, so two of them never share tables.
   */
  private readonly db = new DatabaseSync(':memory:');

  async initAsync() {}
  async closeAsync() {}
  execAsync = async (sql: string) => this.db.exec(sql);
  /**
   * The app makes the statement object first and hands it in to be filled.
   */
  prepareAsync = async (statement: NativeStatement, sql: string) => statement.prepare(this.db.prepare(sql));
  isInTransactionAsync = async () => false;
}

class Folder extends SharedObject {
  readonly uri: string;
  readonly size = 0;
  readonly exists = true;
  constructor(uri: string) {
    super();
    this.uri = uri;
  }
  list = () => [];
}
class File extends SharedObject {
  readonly uri: string;
  readonly exists: boolean;
  readonly size: number;
  constructor(uri: string) {
    super();
    this.uri = uri;
    // The photo is the one file that exists; any other address gives a missing file of size 0.
    this.exists = uri === PHOTO.uri;
    this.size = this.exists ? PHOTO.content.length : 0;
  }
}
/**
 * Passing `by` on keeps the prototype of a subclass, so classes that the app derives from these
 * still have their own methods.
 */
const lenientClass = <Made extends object>(make: new (...given: any[]) => Made) =>
  new Proxy(make, {construct: (target, given, by) => lenient(Reflect.construct(target, given, by))});

export const DEVICE = 'a1b2c3d4e5f6';

/**
 * Expo's part of a phone, with the modules that the app is built with. `sendRequest` brings its requests to the service, and
 * `pressed` is what the notice was about that has started the app.
 */
export function expoModules(sendRequest: typeof fetch, pressed?: object) {
  // Declared inside the function because it needs `sendRequest`, which differs from phone to
  // phone.
  class NativeRequest extends SharedObject {
    private readonly response: NativeResponse;
    private readonly leaving = new AbortController();
    constructor(response: NativeResponse) {
      super();
      this.response = response;
    }
    async start(url: string, {method, headers}: Start, body: Uint8Array<ArrayBuffer> | null) {
      // The signal lets cancel() break off the request while it waits and also while the body is
      // being read.
      const answer = await sendRequest(url, {method, headers, body, signal: this.leaving.signal});
      const {status} = answer;
      // Fills the response object that the app passed to the constructor. `url` is the address the
      // app asked for, before any rewriting by `sendRequest`, and a status such as 500 is an
      // ordinary answer here, not an error.
      return Object.assign(this.response, {
        status,
        url,
        _rawHeaders: [...answer.headers],
        body: new Uint8Array(await answer.arrayBuffer()),
      });
    }
    cancel() {
      this.leaving.abort();
    }
  }

  const secrets = new Map<string, string>();
  // Asking changes nothing: a request for permission gets the same undecided, ungranted answer as
  // a look at it.
  const asked = {status: 'undetermined', granted: false, canAskAgain: true};
  const leave = {getPermissionsAsync: async () => asked, requestPermissionsAsync: async () => asked};
  const modules: Record<string, object> = {
    ExpoFetchModule: {NativeRequest, NativeResponse},
    ExponentConstants: {manifest: '{}', executionEnvironment: 'bare'},
    ExpoSecureStore: {
      getValueWithKeySync: (name: string) => secrets.get(name) ?? null,
      // The value comes before the name here, unlike in Map.set.
      setValueWithKeySync: (value: string, name: string) => void secrets.set(name, value),
      getValueWithKeyAsync: async (name: string) => secrets.get(name) ?? null,
      setValueWithKeyAsync: async (value: string, name: string) => void secrets.set(name, value),
      deleteValueWithKeyAsync: async (name: string) => void secrets.delete(name),
    },
    ExpoCrypto: {randomUUID, getRandomValues: (bytes: Uint8Array) => randomFillSync(bytes)},
    ExpoCryptoAES: {EncryptionKey: SharedObject, SealedData: SharedObject},
    ExpoApplication: {
      applicationId: 'app.ruvazu',
      applicationName: 'Ruvazu',
      nativeApplicationVersion: '1.0.0',
      nativeBuildVersion: '1',
      androidId: DEVICE,
    },
    ExpoNotificationsEmitter: {
      getLastNotificationResponse: () =>
        pressed && {notification: {request: {trigger: null, content: {data: pressed}}}},
    },
    ExpoDevice: {brand: 'Pixel', modelName: 'Pixel 8', platformApiLevel: 35, isDevice: true},
    ExpoNetwork: {getNetworkStateAsync: async () => ({type: 'WIFI', isConnected: true, isInternetReachable: true})},
    ExpoSQLite: {
      defaultDatabaseDirectory: '/',
      ensureDatabasePathExistsAsync: async () => {},
      NativeDatabase,
      NativeStatement,
    },
    ExpoAudio: {AudioPlayer: Player, AudioPlaylist: Player, AudioRecorder: SharedObject},
    ExpoVideo: {VideoPlayer: Player, VideoThumbnail: SharedRef},
    ExpoLocation: {
      getForegroundPermissionsAsync: async () => asked,
      requestForegroundPermissionsAsync: async () => asked,
    },
    ExponentImagePicker: {
      ...leave,
      // Picks the same photo at once; its address is the one that File knows.
      launchImageLibraryAsync: async () => ({
        canceled: false,
        assets: [{uri: PHOTO.uri, type: 'image', mimeType: 'image/jpeg', fileName: 'photo.jpg', width: 90, height: 60}],
      }),
    },
    FileSystem: {
      FileSystemDirectory: lenientClass(Folder),
      FileSystemFile: lenientClass(File),
      cacheDirectory: 'file:///cache/',
    },
  };
  const plain =
    'ExpoSplashScreen ExpoHaptics ExponentAccelerometer ExpoClipboard ExpoNotificationPermissionsModule ' +
    'ExpoNotificationScheduler ExpoBadgeModule ExpoNotificationsHandlerModule ExpoPushTokenManager ExpoNotificationPresenter ' +
    'ExpoNotificationCategoriesModule ExpoNotificationChannelManager ExpoMediaLibrary ExpoMediaLibraryNext ' +
    'ExpoImageManipulator ExpoIntentLauncher ExpoSharing ExpoStoreReview ExpoCamera ExpoSpeechRecognition ExpoLinearGradient ' +
    'ExpoScreenOrientation ExpoKeepAwake';
  for (const name of plain.split(' ')) modules[name] = leave;

  // Copying onto a new NativeModule gives each module its own listeners, even those that share
  // `leave`.
  const offered = Object.entries(modules).map(([name, known]) => [
    name,
    lenient(Object.assign(new NativeModule(), known)),
  ]);
  return {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules: Object.fromEntries(offered),
    uuidv4: randomUUID,
    getViewConfig: () => ({validAttributes: {}, directEventTypes: {}}),
  };
}
