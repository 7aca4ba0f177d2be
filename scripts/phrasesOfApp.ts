import {execFileSync} from 'node:child_process';
import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import {parse} from '@babel/parser';
import {root} from './build.ts';

const HAN = /\p{Script=Han}/u;
/** Tests, texts of the community, texts that are there to be read in Chinese, and those that only the operator sees. */
const LEFT_ALONE =
  /\.test\.|testing\/|gallery\/|seed|desk|areas|languages\/|bench|exams\/\w*questions|dictionary|words\.ts|regions|fixture|preview|standIn|entrance\/pages|texts\/(en|ja|zh_TW)/i;
/** Their words go to the statistics and the log. */
const UNSEEN = new Set(['logEvent', 'all', 'get', 'run', 'useBaseComponent', 'debug', 'Error']);
/** They give a text by its key. Features call theirs so as well. */
const BY_KEY = new Set(['t', 'text', 'put']);
/** What a phrase holds in place of a text by key, which has to say by itself what stands around it. */
export const KEYED = '{key}';
/** A sentence with more choices in it is none. */
const MOST_FORMS = 32;

type Node = {type: string} & Record<string, any>;

/** Every Chinese phrase that people can get to see, with the file that says it. `{}` stands for what changes. */
export function phrasesOfApp() {
  const found = new Map<string, string>();
  const files = execFileSync('git', ['ls-files', 'app', 'service'], {cwd: root, encoding: 'utf8'}).split('\n');
  for (const file of files.filter(name => /\.tsx?$/.test(name) && !LEFT_ALONE.test(name))) {
    const source = readFileSync(join(root, file), 'utf8');
    if (!HAN.test(source) && !/\bt\(/.test(source)) continue;
    const add = (words: string) => {
      const phrase = words
        .replace(/%\{[^}]*\}/g, '{}')
        .replace(/\s*\n\s*/g, ' ')
        .trim();
      if (/[<;]/.test(phrase)) return;
      const isPutTogether = phrase.includes(KEYED) && phrase !== KEYED;
      if ((HAN.test(phrase) || isPutTogether) && !found.has(phrase)) found.set(phrase, file);
    };
    collect(parse(source, {sourceType: 'module', plugins: ['typescript', 'jsx']}).program as Node, add);
  }
  return found;
}

function collect(node: Node, add: (words: string) => void) {
  if (node.type.startsWith('TS') && !('expression' in node)) return;
  if (node.type === 'CallExpression' && UNSEEN.has(node.callee.name ?? node.callee.property?.name)) return;
  // What the operator reads. Their decisions are told to people.
  if (node.type === 'VariableDeclarator' && node.id.typeAnnotation?.typeAnnotation.typeName?.name === 'Kinds')
    return decisionsOf(node.init).forEach(one => collect(one, add));
  // The name of a page goes to the statistics.
  if (node.type === 'JSXAttribute' && node.name.name === 'name' && /(页面?|主页|banner)$/.test(node.value?.value))
    return;
  if (node.type === 'StringLiteral') add(node.value);
  if (node.type === 'TemplateLiteral') formsOf(node).forEach(add);
  if (node.type === 'JSXElement' || node.type === 'JSXFragment') formsOfText(node.children).forEach(add);
  for (const [name, child] of Object.entries(node)) {
    if (name === 'key' && !node.computed) continue;
    for (const one of [child].flat()) if (typeof one?.type === 'string' && !/Comment/.test(one.type)) collect(one, add);
  }
}

function decisionsOf(kinds: Node): Node[] {
  const parts: Node[] = kinds.properties.flatMap((kind: Node) => kind.value?.properties ?? []);
  return parts.filter(({key}) => /^(settle|make)$/.test(key?.name));
}

/** All that an expression can say within a text. */
function formsOf(node: Node): string[] {
  switch (node.type) {
    case 'StringLiteral':
      return [node.value];
    case 'TemplateLiteral':
      return joined(
        node.quasis.flatMap((part: Node, index: number) => [
          [part.value.cooked],
          ...(node.expressions[index] ? [formsOf(node.expressions[index])] : []),
        ]),
      );
    case 'ConditionalExpression':
      return [...formsOf(node.consequent), ...formsOf(node.alternate)];
    case 'LogicalExpression':
      return [...(node.operator === '&&' ? [''] : formsOf(node.left)), ...formsOf(node.right)];
    case 'CallExpression':
      return [BY_KEY.has(node.callee.name) ? KEYED : '{}'];
    case 'JSXFragment':
      return formsOfText(node.children);
    default:
      return ['{}'];
  }
}

/** Pieces that stand beside each other are one phrase to their reader. Elements have a place in it if it has words of its own. */
function formsOfText(children: Node[]) {
  const parts = children
    .map(({type, value, expression}) =>
      type === 'JSXText'
        ? [value.replace(/\s*\n\s*/g, '')]
        : expression?.type === 'JSXEmptyExpression'
          ? ['']
          : formsOf(expression ?? {type}),
    )
    .filter(forms => forms.join('') !== '');
  return parts.length > 1 || children.some(({type}) => type === 'JSXText') ? joined(parts) : [];
}

const joined = (parts: string[][]) =>
  parts.reduce((texts, forms) => texts.flatMap(text => forms.map(form => text + form)).slice(0, MOST_FORMS), ['']);
