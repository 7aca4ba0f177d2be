import {createCipheriv, createDecipheriv, createHmac, randomBytes} from 'node:crypto';

const CIPHER = 'aes-256-gcm';
const NONCE = 12;
const TAG = 16;

/** Keeps texts from a thief of the database who lacks the key beside it. */
export function sealing(ownKey: Buffer) {
  const key = createHmac('sha256', ownKey).update('sealing').digest();
  return {
    seal(text: string) {
      const nonce = randomBytes(NONCE);
      const cipher = createCipheriv(CIPHER, key, nonce);
      const sealed = [cipher.update(text, 'utf8'), cipher.final()];
      return Buffer.concat([nonce, cipher.getAuthTag(), ...sealed]).toString('base64');
    },
    open(sealed: string) {
      const bytes = Buffer.from(sealed, 'base64');
      const cipher = createDecipheriv(CIPHER, key, bytes.subarray(0, NONCE), {authTagLength: TAG});
      cipher.setAuthTag(bytes.subarray(NONCE, NONCE + TAG));
      return cipher.update(bytes.subarray(NONCE + TAG), undefined, 'utf8') + cipher.final('utf8');
    },
  };
}
