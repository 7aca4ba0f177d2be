import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {expect, test} from 'vitest';

/** Names that have been given up, with those that took their place: one thing has one name, whoever translates it. */
const GIVEN_UP: Record<string, [given: RegExp, instead: string][]> = {
  en_US: [
    [/\breward/i, 'bounty (悬赏), tip (打赏), award (奖励)'],
    [/\bjudgement/i, 'verdict (断语), rating (评价)'],
    [/\b(unbind|unbound|bind (a|an|your|WeChat|phone|the phone))\b/i, 'link'],
    [/\brecharge/i, 'top up'],
    [/\b(sign-in|signed in|signing in)\b/i, 'check in (签到), log in (登录)'],
    [/\bfans\b/i, 'followers'],
    [/\b(feeds|fed by)\b/, 'supports (生)'],
    [/\b(is stirred|Official line)\b/, 'moves in secret (暗动), Officer (官鬼)'],
  ],
  ja_JP: [
    [/懸賞/, '有料相談, 報酬'],
    [/大師/, '先生'],
    [/解読/, '鑑定'],
    [/占問/, '問い'],
    [/易圏/, 'サークル'],
    [/財布/, 'ウォレット'],
    [/質問者|依頼者/, '相談者'],
  ],
};
/** Terms of the craft, which the signs name for all books. */
const TERMS = /\b(Rob Wealth|Eating God|Hurting Officer|Seven Killings|(Useful|Supporting|Harming|Hostile) God)\b/;

/** The texts of the service, which the same people read. */
const texts = join(import.meta.dirname, '../../../../service/entrance/pages/texts');

test.each(Object.keys(GIVEN_UP))('%s calls everything by one name', async language => {
  const [phrases, readings] = await Promise.all([
    import(`./phrases/${language}.json`),
    import(`./readings/${language}.json`),
  ]);
  const folder = join(texts, language.slice(0, 2));
  const pages = readdirSync(folder).flatMap(file =>
    readFileSync(join(folder, file), 'utf8')
      .split('\n')
      .map(line => [file, line]),
  );
  const all = [...Object.entries<string>({...phrases.default, ...readings.default}), ...pages];
  const wrong = all.flatMap(([key, phrase]) => [
    ...GIVEN_UP[language]
      .filter(([given]) => given.test(phrase))
      .map(([, instead]) => `${key}: ${phrase} → ${instead}`),
    ...(TERMS.test(phrase) ? [`${key}: ${phrase} → [用神] and the like`] : []),
  ]);
  expect(wrong).toEqual([]);
});
