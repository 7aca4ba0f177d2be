import {randomBytes, scrypt, timingSafeEqual} from 'node:crypto';

/** Powers of two: about a tenth of a second and 32 MB for each guess. */
const COST = 15;
const LENGTH = 32;

export async function hashPassword(password: string) {
  const salt = randomBytes(16).toString('base64url');
  return `${COST}$${salt}$${(await derive(password, salt, COST)).toString('base64url')}`;
}

export async function isPassword(password: string, stored: string) {
  const [cost, salt, hash] = stored.split('$');
  return timingSafeEqual(await derive(password, salt, Number(cost)), Buffer.from(hash, 'base64url'));
}

function derive(password: string, salt: string, cost: number) {
  const N = 2 ** cost;
  return new Promise<Buffer>((resolve, reject) =>
    scrypt(password, salt, LENGTH, {N, maxmem: 256 * N * 8}, (error, key) => (error ? reject(error) : resolve(key))),
  );
}
