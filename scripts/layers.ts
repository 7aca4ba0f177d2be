import {globSync, readFileSync} from 'node:fs';
import {dirname, join, normalize} from 'node:path';
import {root} from './build.ts';

/** Lower layers first: each may import from itself and from those before it. Whatever else lies in app/ is a feature. */
const LAYERS = ['platform', 'shell', 'network', 'skins', 'kit'];
const IMPORT = /(import type [^;]+?)?(?:from|import)\s*\(?\s*'(\.[^']+)'/g;

/** Imports that point up the house. Features may reach each other through their index alone. */
export function wrongImports() {
  const wrong: string[] = [];
  const files = globSync('{almanac,service,app}/**/*.{ts,tsx}', {cwd: root}).filter(file => !/test/i.test(file));
  for (const file of files) {
    for (const [, isType, path] of readFileSync(join(root, file), 'utf8').matchAll(IMPORT)) {
      const target = normalize(join(dirname(file), path));
      if (!mayImport(file, target, Boolean(isType))) wrong.push(`${file} imports ${target}`);
    }
  }
  return wrong;
}

function mayImport(file: string, target: string, isType: boolean) {
  const [house, folder, ...below] = file.split('/');
  const [targetHouse, targetFolder, ...targetBelow] = target.split('/');
  if (targetHouse === 'almanac' || target === 'app.json') return true;
  // The app takes the types of what the service answers, and nothing that runs.
  if (house !== targetHouse) return house === 'app' && targetHouse === 'service' && isType;
  // The files that stand directly in app/ put everything together.
  if (house !== 'app' || folder === targetFolder || !below.length) return true;
  const [from, to] = [LAYERS.indexOf(folder), LAYERS.indexOf(targetFolder)];
  if (to >= 0) return from < 0 || to < from;
  return from < 0 && targetBelow.at(-1) === 'index.ts';
}
