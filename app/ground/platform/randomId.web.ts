/** 128 bits that nobody can guess. Not crypto.randomUUID: pages served without TLS don't have it. */
export const randomId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('');
