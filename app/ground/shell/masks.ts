import {isEmail} from './checks.ts';

const HIDDEN = '****';

/** Numbers of the mainland stand without their country's code; all others begin with one. */
export const maskPhoneNumber = <T>(value: T) =>
  /^(\d{11}|\+(?!86)\d{8,15})$/.test(String(value))
    ? String(value).replace(/^(\+?\d{3}).+(....)$/, `$1${HIDDEN}$2`)
    : value;

/** Hides the middle of the name before the @; of a short one only the first letter stays. */
export function maskEmail<T>(value: T) {
  if (!isEmail(value)) return value;
  const [name, domain] = String(value).split('@');
  const shown = Math.floor((name.length - HIDDEN.length) / 2);
  if (shown < 1) return `${name[0]}${HIDDEN}@${domain}`;
  return `${name.slice(0, shown)}${HIDDEN}${name.slice(shown + HIDDEN.length)}@${domain}`;
}
