/*
 * Runs the vault against a map that stands for the phone's storage, with limits on keys and sizes
 * and a countdown after which writes fail. Both are reset before each test.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {vault} from './vault.ts';

const kept = vi.hoisted(() => new Map<string, string>());
/** After so many writes the phone's battery is empty. */
const life = vi.hoisted(() => ({writes: Number.POSITIVE_INFINITY}));

vi.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => kept.get(key) ?? null,
  deleteItemAsync: async (key: string) => void kept.delete(key),
  async setItemAsync(key: string, value: string) {
    if (!/^[\w.-]+$/.test(key) || Buffer.byteLength(value) > 2048) throw new Error('refused by the phone');
    if (life.writes-- <= 0) throw new Error('off');
    kept.set(key, value);
  },
}));

beforeEach(() => {
  kept.clear();
  life.writes = Number.POSITIVE_INFINITY;
});

/**
 * 1800 characters in 6300 bytes make four pieces, ceil(1800 / 500), of at most 1750 bytes each.
 */
const long = '龙🐉'.repeat(900);

test('a text longer than the phone takes at once comes back whole, and leaves nothing behind', async () => {
  await vault.write('login', long);
  expect(await vault.read('login')).toBe(long);
  await vault.write('login', 'short');
  expect(await vault.read('login')).toBe('short');
  // The head and one piece: the four places of the long text are gone.
  expect(kept.size).toBe(2);
  await vault.remove('login');
  expect([await vault.read('login'), kept.size]).toEqual([undefined, 0]);
});

test('a write that is cut off leaves the former text', async () => {
  await vault.write('login', 'former');
  // Two of the four pieces get through and the third throws, so the head still names the former
  // set.
  life.writes = 2;
  await expect(vault.write('login', long)).rejects.toThrow('off');
  expect(await vault.read('login')).toBe('former');
});
