import {existsSync, globSync, readFileSync} from 'node:fs';
import {dirname, join, normalize} from 'node:path';
import {root} from './build.ts';

/**
 * The wings of app/ and service/, lower ones first: each may import from itself and from those before it. Types count as well,
 * since nobody can read a file without those that it names.
 */
const WINGS = ['ground', 'entrance', 'charts', 'people', 'money', 'community', 'learning'];
/** The layers of app/ground/, in the same order. */
const LAYERS = ['platform', 'shell', 'network', 'skins', 'kit', 'media', 'editor', 'account'];
/** Code that tries or measures a feature may reach anywhere. */
const TRIAL = /\/testing\/|\.(test|fixture)\.tsx?$|\bbench\.ts$/;
const IMPORT = /(import type [^;]+?)?(?:from|import)\s*\(?\s*'(\.[^']+)'/g;

type Graph = Map<string, Set<string>>;

/** Imports that point up the house, and circles, between files as well as between features. */
export function wrongImports() {
  const wrong: string[] = [];
  const files: Graph = new Map();
  const features: Graph = new Map();
  for (const file of globSync('{almanac,markup,service,app}/**/*.{ts,tsx}', {cwd: root})) {
    if (TRIAL.test(file)) continue;
    for (const [, isType, path] of readFileSync(join(root, file), 'utf8').matchAll(IMPORT)) {
      const target = fileAt(join(dirname(file), path));
      if (!mayImport(file, target, Boolean(isType))) wrong.push(`${file} imports ${target}`);
      link(files, file, target);
      const [feature, other] = [file, target].map(featureOf);
      if (feature && other && feature !== other) link(features, feature, other);
    }
  }
  return [...wrong, ...circlesIn(files), ...circlesIn(features)];
}

/** Modules that have a twin for browsers are named without their ending. */
const fileAt = (path: string) =>
  normalize([path, `${path}.ts`, `${path}.tsx`].find(each => existsSync(join(root, each))) ?? path);

const link = (graph: Graph, from: string, to: string) => graph.set(from, (graph.get(from) ?? new Set()).add(to));

/** The ground has layers in their place. */
function featureOf(file: string) {
  const [house, wing, feature, ...rest] = file.split('/');
  return rest.length && wing !== 'ground' && WINGS.includes(wing) ? `${house}/${wing}/${feature}` : undefined;
}

function mayImport(file: string, target: string, isType: boolean) {
  const [house, wing, feature] = file.split('/');
  const [targetHouse, targetWing, targetFeature] = target.split('/');
  if (targetHouse === 'almanac' || targetHouse === 'markup' || target === 'app.json') return true;
  // The app takes the types of what the service answers, and nothing that runs.
  if (house !== targetHouse) return house === 'app' && targetHouse === 'service' && isType;
  // The files that stand directly in a house put everything together.
  if (!feature) return true;
  if (wing === 'ground' && targetWing === 'ground')
    return house === 'service' || LAYERS.indexOf(targetFeature) <= LAYERS.indexOf(feature);
  if (WINGS.indexOf(targetWing) > WINGS.indexOf(wing)) return false;
  return targetWing === 'ground' || featureOf(file) === featureOf(target) || target.endsWith('/index.ts');
}

/** One way around each circle. */
function circlesIn(graph: Graph) {
  const circles: string[] = [];
  const way: string[] = [];
  const known = new Set<string>();
  const visit = (node: string) => {
    if (way.includes(node)) circles.push([...way.slice(way.indexOf(node)), node].join(' -> '));
    if (known.has(node)) return;
    known.add(node);
    way.push(node);
    for (const next of graph.get(node) ?? []) visit(next);
    way.pop();
  };
  for (const node of graph.keys()) visit(node);
  return circles;
}
