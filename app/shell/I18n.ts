/**
 * Finds a text by its dotted key in the current locale's tree and fills its %{name} marks; a key
 * without a text comes back unchanged.
 */
type Texts = {[key: string]: string | Texts};
const tables: Record<string, Texts> = {};
let locale = 'zh_CN';

export function t(key: string, options: Record<string, unknown> = {}): string {
  const found = key
    .split('.')
    .reduce<string | Texts | undefined>((at, part) => (typeof at === 'object' ? at[part] : undefined), tables[locale]);
  return typeof found === 'string' ? found.replace(/%\{(\w+)\}/g, (_, name) => String(options[name] ?? '')) : key;
}
