/*
 * Gives the translated word for a code; '2' works like 2, and unknown codes give ''.
 */
import {t} from './I18n.ts';

const names: Record<number, string> = {1: 'man', 2: 'woman', 3: 'undisclosed'};

export function getSexTextById(id: number | string | undefined) {
  const name = names[Number(id)];
  return name ? t(`public.sex.${name}`) : '';
}
