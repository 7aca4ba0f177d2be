import {globSync, readFileSync} from 'node:fs';
import {dirname, join, normalize} from 'node:path';
import {root} from './build.ts';

/** The layers of app/ground/, lower ones first: each may import from itself and from those before it. */
const LAYERS = ['platform', 'shell', 'network', 'skins', 'kit', 'media', 'editor', 'account'];
const IMPORT = /(import type [^;]+?)?(?:from|import)\s*\(?\s*'(\.[^']+)'/g;

/** Imports that point up the house; what tries or measures a feature may reach anywhere. Features, whatever their wing, may reach each other through their index alone. */
export function wrongImports() {
  const wrong: string[] = [];
  const files = globSync('{almanac,service,app}/**/*.{ts,tsx}', {cwd: root}).filter(
    file => !/test|fixture|bench/i.test(file),
  );
  for (const file of files) {
    for (const [, isType, path] of readFileSync(join(root, file), 'utf8').matchAll(IMPORT)) {
      const target = normalize(join(dirname(file), path));
      if (!mayImport(file, target, Boolean(isType))) wrong.push(`${file} imports ${target}`);
    }
  }
  return wrong;
}

function mayImport(file: string, target: string, isType: boolean) {
  const [house, ...place] = file.split('/');
  const [targetHouse, ...targetPlace] = target.split('/');
  if (targetHouse === 'almanac' || targetHouse === 'markup' || target === 'app.json') return true;
  // The app takes the types of what the service answers, and nothing that runs.
  if (house !== targetHouse) return house === 'app' && targetHouse === 'service' && isType;
  // The files that stand directly in a house put everything together.
  if (house === 'almanac' || place.length === 1) return true;

  const [room, targetRoom] = [place, targetPlace].map(([wing, feature]) => `${wing}/${feature}`);
  if (room === targetRoom) return true;
  if (targetPlace[0] !== 'ground') return place[0] !== 'ground' && targetPlace.at(-1) === 'index.ts';
  if (place[0] !== 'ground' || house === 'service') return true;
  return LAYERS.indexOf(targetPlace[1]) < LAYERS.indexOf(place[1]);
}
