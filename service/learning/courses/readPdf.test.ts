import {mkdtempSync, rmSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {pagePicture, pagesOf} from './readPdf.ts';

const folder = mkdtempSync(join(tmpdir(), 'ruvazu-'));
afterAll(() => rmSync(folder, {recursive: true}));

/** Fills the whole page again and again, for half a minute. */
const fills = '0 0 600 800 re f '.repeat(400_000);
const endless = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 600 800]/Contents 4 0 R>>endobj
4 0 obj<</Length ${fills.length}>>stream
${fills}
endstream endobj
trailer<</Root 1 0 R>>`;

test('pages that are never done keep nobody from the papers of others', async () => {
  const path = join(folder, 'endless.pdf');
  writeFileSync(path, endless);
  const [bad, good] = [1, 2];
  expect(await pagesOf(bad, path)).toBe(1);
  const isDrawn = Array.from({length: 4}, () =>
    pagePicture(bad, path, 0).then(
      () => true,
      () => false,
    ),
  );
  const page = pagePicture(good, join(import.meta.dirname, 'papers/gods.pdf'), 0);
  expect(await Promise.race([page, ...isDrawn])).toBeInstanceOf(Uint8Array);
});
