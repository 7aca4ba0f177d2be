import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {type CommentRecord, liked} from './comment.ts';

/** The replies below one comment: one that came with it, until the user wants to see them all. */
export class Replies {
  loaded: readonly CommentRecord[] = [];
  preview: CommentRecord | undefined;
  count: number;
  fetching = false;
  /** The comment came with replies, though none of them may have been loaded. */
  private readonly hasOthers: boolean;

  constructor({subPost, subPostsSum = 0}: CommentRecord) {
    this.preview = subPost;
    this.count = subPostsSum;
    this.hasOthers = subPostsSum !== 0;
    makeAutoObservable<this, 'hasOthers'>(this, {loaded: observableRef, preview: observableRef, hasOthers: false});
  }

  get shown(): readonly CommentRecord[] {
    if (this.loaded.length) return this.loaded;
    return this.preview ? [this.preview] : [];
  }

  /** How many replies are still hidden. */
  get hidden() {
    return this.loaded.length || !this.preview ? 0 : Math.max(0, this.count - 1);
  }

  async expand(load: () => Promise<readonly CommentRecord[]>) {
    if (this.fetching) return;
    this.fetching = true;
    const replies = await load().catch(() => []);
    runInAction(() => {
      this.fetching = false;
      if (Array.isArray(replies)) this.loaded = replies;
    });
  }

  add(reply: CommentRecord) {
    if (this.hasOthers && !this.loaded.length) {
      this.preview = reply;
      this.count++;
    } else this.loaded = [...this.loaded, reply];
  }

  /** A liked preview stays the preview: the other replies can still be reached. */
  like(reply: CommentRecord) {
    if (this.loaded.length) this.loaded = this.loaded.map(other => (other === reply ? liked(reply) : other));
    else this.preview = liked(reply);
  }
}
