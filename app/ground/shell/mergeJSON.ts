type Fields = Record<string, any>;

/** Names through which foreign data would reach what all objects share. */
const UNSAFE = new Set(['__proto__', 'constructor', 'prototype']);
const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Copies the source's fields into the target, records field by field. Lists replace each other. */
export function mergeJSON<T extends object>(source: object | null | undefined, target: T): T {
  for (const [name, value] of Object.entries(source ?? {})) {
    if (UNSAFE.has(name)) continue;
    const known = (target as Fields)[name];
    if (value === known) continue;
    if (isRecord(value)) (target as Fields)[name] = mergeJSON(value, isRecord(known) ? known : {});
    else (target as Fields)[name] = value;
  }
  return target;
}
