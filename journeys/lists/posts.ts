/**
 * Computes the posts for both lists from their index alone, so each run shows the same ones.
 */
export const COUNT = 2000;

export type Post = {id: number; name: string; text: string; pictures: number[]};

const words = '今年换工作是否顺利。房东只给三天考虑，租金比现在这间高两成。面试完一周了，还会有消息吗？';

/** Posts as a forum shows them. */
export const posts = Array.from({length: COUNT}, (_, id): Post => {
  // Post 23 gets slice(3, 26).
  const text = words.slice(id % 20, 25 + ((id * 7) % 20));
  return {id, name: `易友${id}`, text, pictures: Array.from({length: id % 4}, (_, at) => id * 4 + at)};
});
