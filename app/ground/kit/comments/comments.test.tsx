/*
 * Tests the comment list as a user meets it: `show` draws it with faked requests, the tests press
 * what they find by its text or label, and then read the screen. `submit` types into the open
 * sheet and sends.
 */
import {change, draw, pass, press, shown} from '../../../testing/screen.tsx';
import {createRef} from 'react';
import {beforeEach, expect, test, vi} from 'vitest';
import {provideToast} from '../../shell/Toast.ts';
import {Toast} from '../Toast.tsx';
import {CommentList, type CommentListRef, type CommentRecord} from './index.ts';

// What shell code reports through its toast thus appears on the screen, where the tests can read
// it.
provideToast(text => Toast.show(text));
beforeEach(() => {
  // The test browser lays nothing out.
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      unobserve() {}
    },
  );
});

const write = (id: number, text: string, more?: Partial<CommentRecord>): CommentRecord => ({
  id,
  text,
  user: {id, name: `易友${id}`, headPhotoSource: ''},
  postTime: Date.UTC(2026, 10, 5, 12),
  ...more,
});

const replies = [11, 12, 13, 14].map(id => write(id, `回${id}`, {preUserName: '甲'}));
/**
 * Four replies of which one is sent along, so three are hidden. Reply 11 is by user 11, whom
 * `show` names as the author.
 */
const open = write(1, '上句<br /> 下句', {subPost: replies[0], subPostsSum: 4});
const locked = write(2, '秘密', {price: 25, subPost: write(21, '也是秘密'), subPostsSum: 1});

/**
 * Each request takes the next entry of `pages`: an `Error` is thrown, a list is returned, and
 * after the last entry every page is empty.
 */
async function show(pages: (readonly CommentRecord[] | Error)[], more = {}) {
  const ref = createRef<CommentListRef>();
  const upComment = vi.fn();
  const replyComment = vi.fn(async (text: string) => write(99, text));
  const loadComments = vi.fn(async (_page: number, _limit: number) => {
    const next = pages.shift() ?? [];
    if (next instanceof Error) throw next;
    return next;
  });
  await draw(
    <CommentList
      ref={ref}
      authorUserId={11}
      loadSubComments={async () => replies}
      {...{loadComments, replyComment, upComment}}
      {...more}
    />,
  );
  // Lets the first page arrive before a test goes on.
  await pass(0);
  return {list: ref.current!, loadComments, replyComment, upComment};
}

async function submit(text: string) {
  const input = document.querySelector('textarea')!;
  await change(() => {
    // React puts its own `value` setter on the element to track changes. Setting through the
    // prototype goes round it, so the input event counts as a real change.
    Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')!.set!.call(input, text);
    input.dispatchEvent(new Event('input', {bubbles: true}));
  });
  await press('发布');
  await pass(600);
}

test('a new comment waits until all older ones are there', async () => {
  const some = await show([[open]]);
  // A page with a comment doesn't prove the end, so this one is dropped. The empty page further
  // down does.
  await change(() => some.list.onReply(write(50, '插队')));
  expect(shown()).toMatch(/上句\n下句/);

  const none = await show([[]]);
  expect(shown()).toContain('还没有评论');
  await change(() => none.list.onReply(write(51, '第一个说')));
  expect(shown()).toMatch(/第一个说.*到底了$/);
  expect(shown()).not.toContain('插队');
});

test('a locked comment shows its price and neither text nor replies until it is bought', async () => {
  const onUnlock = vi.fn();
  const {list, replyComment} = await show([[locked], [{...locked, isBuy: true}]], {onUnlock});
  expect(shown()).not.toContain('秘密');
  await press('2.5 易币解锁精品评论');
  expect(onUnlock).toHaveBeenCalledExactlyOnceWith(locked);
  // The press on the unlock button must not open a reply input as well.
  expect(document.querySelector('textarea')).toBeNull();
  // Takes the second page, where the comment is bought.
  await list.refresh();
  await pass(0);
  expect(shown()).toMatch(/秘密.*也是秘密/);
  expect(replyComment).not.toHaveBeenCalled();
});

test('a liked preview keeps the way to the other replies, and a second like only tells so', async () => {
  const {upComment} = await show([[open]]);
  expect(shown()).toContain('展开 3 条回复');
  // Asked for anew each time, as a liked button changes its label to 已赞 and leaves the list.
  const likes = () => [...document.querySelectorAll<HTMLElement>('[aria-label=赞]')];
  // The comment's button comes first, its reply's second. Hence 11 is reported before 1.
  await change(() => likes()[1].click());
  await change(() => likes()[0].click());
  expect(upComment.mock.calls).toEqual([[11], [1]]);
  await press('已赞');
  expect(shown()).toContain('您已经点过赞了');
  expect(upComment).toHaveBeenCalledTimes(2);

  // The loaded list takes the place of the preview, so 回11 isn't shown twice and nothing is left
  // to unfold.
  await press('展开 3 条回复');
  expect(shown()).toMatch(/回11.*回12.*回13.*回14/);
  expect(shown()).not.toContain('展开');
});

test('a reply goes to whom it answers; one that fails stays on its open sheet', async () => {
  const {replyComment} = await show([[open]]);
  const press11 = () =>
    change(() =>
      [...document.querySelectorAll<HTMLElement>('button')].find(row => /回11/.test(row.textContent))!.click(),
    );

  // Only the first request fails; the next one returns comment 99.
  replyComment.mockRejectedValueOnce(new Error('offline'));
  await press11();
  expect(document.querySelector('textarea')!.placeholder).toBe('回复@易友11');
  await submit('谢谢');
  // The reply it answers, and the id of the comment above that.
  expect(replyComment).toHaveBeenLastCalledWith('谢谢', replies[0], 1);
  expect(shown()).toContain('回复没有发出');
  expect(document.querySelector('textarea')!.value).toBe('谢谢');
  // Sent again from the same sheet without retyping. The answer then becomes the preview and the
  // count rises from 4 to 5, which leaves 5 − 1 = 4 hidden.
  await press('发布');
  await pass(600);
  // The others are still hidden behind it.
  expect(shown()).toMatch(/谢谢.*展开 4 条回复/);
});
