/*
 * Runs the real download code and emitter against an in-memory fake of expo-file-system. The tests
 * start and stop downloads under the one id `x`, wait for them to settle, then check `phone.loads`
 * for the requests made and `told` for the events heard. The download module keeps its own state
 * between tests, so a test must leave no download running.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {startDownload, stopDownload} from './downloads.ts';
import {emitter} from './emitter.ts';

/** What the phone was asked for, in order, and what each address gives. */
const phone = vi.hoisted(() => ({
  files: new Map<string, string>(),
  loads: [] as string[],
  contents: {} as Record<string, string>,
}));

// Vitest lifts this call above the imports, so `phone` has to come from `vi.hoisted` to exist by
// then.
vi.mock('expo-file-system', () => {
  const {files} = phone;
  class File {
    uri: string;
    constructor(place: string | {uri: string}, name?: string) {
      this.uri = typeof place === 'string' ? place : `${place.uri}/${name}`;
    }
    get exists() {
      return files.has(this.uri);
    }
    delete = () => files.delete(this.uri);
    textSync = () => files.get(this.uri);
    writeSync = (text: string) => files.set(this.uri, text);
    moveSync(to: File) {
      to.writeSync(this.textSync()!);
      this.delete();
    }
    /**
     * A file's digest is its own text here, so content `good` passes the checksum `good` and
     * `evil` fails it.
     */
    digest = async () => files.get(this.uri);
  }
  class DownloadTask {
    state = 'idle';
    url: string;
    file: File;
    end = (_file: File | null) => {};
    constructor(url: string, file: File) {
      this.url = url;
      this.file = file;
    }
    static fromSavable = ({url, fileUri}: {url: string; fileUri: string}) =>
      Object.assign(new DownloadTask(url, new File(fileUri)), {state: 'paused'});
    /**
     * `run` writes the note to go on from only when `resumeData` isn't empty.
     */
    savable = () => ({url: this.url, fileUri: this.file.uri, resumeData: '1'});
    downloadAsync = () => this.load('start');
    resumeAsync = () => this.load('go on');
    /** The phone takes a moment to stop. */
    pause = () => void setTimeout(() => this.end(null));

    async load(how: string) {
      phone.loads.push(`${how} ${this.url}`);
      this.state = 'active';
      // An address without content stays silent.
      const file = await new Promise<File | null>(resolve => {
        // For an address without content this stays pending until `pause` calls `end` with null,
        // which `run` reports as stopped.
        this.end = resolve;
        if (this.url in phone.contents) resolve(this.file);
      });
      this.state = file ? 'completed' : 'paused';
      if (file) file.writeSync(phone.contents[this.url]);
      return file;
    }
  }
  return {
    File,
    DownloadTask,
    Directory: class {
      uri = 'downloads';
      create() {}
    },
    Paths: {},
  };
});

const told: string[] = [];
for (const end of ['OnComplete', 'Error', 'Cancel'] as const)
  emitter.addListener(`download${end}x`, () => told.push(end));

const start = (...urls: string[]) => void startDownload({urls, id: 'x', checksum: 'good'});
/**
 * Outlasts the zero-delay timer in `pause` and the promise steps that follow it.
 */
const settle = () => new Promise(resolve => setTimeout(resolve, 5));

beforeEach(() => {
  phone.files.clear();
  phone.contents = {};
  // Emptied in place, because the listeners above hold on to the `told` array itself.
  told.length = phone.loads.length = 0;
});

test('a stopped download goes on where it was, but not with the file of another version', async () => {
  start('old');
  stopDownload('x');
  await settle();
  start('old');
  stopDownload('x');
  await settle();
  start('new');
  stopDownload('x');
  await settle();
  expect(phone.loads).toEqual(['start old', 'go on old', 'start new']);
  expect(told).toEqual(['Cancel', 'Cancel', 'Cancel']);
});

test('who stops a download and wants it again at once gets it', async () => {
  start('a');
  stopDownload('x');
  start('a');
  await settle();
  // The second start only marks the id as wanted again, so the stop leads to a resume and no
  // Cancel is told.
  expect([phone.loads, told]).toEqual([['start a', 'go on a'], []]);
  stopDownload('x');
  await settle();
  expect(told).toEqual(['Cancel']);
});

test('a file that is not the wanted one is looked for at the next address, and one that is there isn’t fetched again', async () => {
  Object.assign(phone.contents, {forged: 'evil', genuine: 'good'});
  start('forged');
  await settle();
  start('forged', 'genuine');
  await settle();
  expect(told).toEqual(['Error', 'OnComplete']);
  phone.loads.length = 0;
  start('forged', 'genuine');
  await settle();
  // The third start finds `of-x` with a matching digest, so it completes without a request.
  expect([phone.loads, told.length]).toEqual([[], 3]);
  expect(phone.files.get('downloads/of-x')).toBe('good');
});
