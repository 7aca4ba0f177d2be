import {z} from 'zod';
import {refuse} from '../../ground/action.ts';

/**
 * The app's addition behind an answer: base64 that says where in the text it has put a mark, and how long the longest piece was
 * that came into it at once.
 */
const TAG = '__%';
const TAG_TEXT = /^L(\d+)C\d+N(\d+)R(\d+)$/;

const MOST = 2000;
/** Blanks without a width would make an empty floor. */
const VISIBLE = /[\p{L}\p{N}\p{P}\p{S}]/u;

/** A text that somebody has written. If it is too long, its writer is told so and keeps it. */
export const written = () =>
  z
    .string()
    .max(10 * MOST)
    .default('');

export function textOf(given: string) {
  const text = given.trim();
  if (!VISIBLE.test(text)) refuse('请先写点什么');
  if (text.length > MOST) refuse(`最多写${MOST}字`);
  return text;
}

/** The answer without its tag. A text that only looks tagged stays as it was written. */
export function untagged(given: string): {text: string; pasted: number} {
  const end = given.lastIndexOf(TAG);
  const tag =
    end < 0
      ? null
      : Buffer.from(given.slice(end + TAG.length), 'base64')
          .toString('utf8')
          .match(TAG_TEXT);
  if (!tag) return {text: given, pasted: 0};
  const [place, fives, rest] = tag.slice(1).map(Number);
  const marked = given.slice(0, end);
  return {text: marked.slice(0, place) + marked.slice(place + 1), pasted: fives * 5 + rest};
}
