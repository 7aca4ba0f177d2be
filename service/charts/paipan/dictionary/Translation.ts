/** The dictionary in another language. Its terms keep their ids and stand beside the Chinese ones, which books write. */
export type Translation = {
  title: string;
  search: string;
  none: string;
  chapters: Readonly<Record<string, string>>;
  words: Readonly<Record<number, readonly [word: string, text: string]>>;
};
