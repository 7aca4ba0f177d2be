import {makeAutoObservable, observableRef} from 'mobx';
import {type OwnRow, pickCharts} from '../../charts/mine/index.ts';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import {MediaList} from '../../ground/media/index.ts';
import {ask, type Refused} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {soldMarkup} from './markup.ts';
import {type Board, recommendForumId, TOPICS_CHANGED} from './records.ts';
import {Terms} from './Terms.ts';

const CHARTS = 10;

/** The parts of a board where one can write. The newest topics of all parts are no part of their own. */
export const forumsOf = ({forums}: Board) => forums.filter(({id}) => id !== recommendForumId);

/** What is chosen besides the words. */
export type Choices = Terms['chosen'] & {gid: number; forumId: number; tags: readonly string[]};

/** The choices for a topic that is being written, but for its words. They wait for the next time, as the words do. */
export class TopicForm {
  readonly pictures = new MediaList();
  readonly terms = new Terms();
  board: Board;
  forumId: number;
  /** The subject that people of one birth write of. */
  readonly topicType: number;
  charts: readonly OwnRow[] = [];
  tags: readonly string[] = [];
  /** Where its words lie. */
  private readonly place: [name: string, id: number];
  /** Once the service has taken the topic. */
  readonly forget: () => void;

  constructor(
    board: Board,
    draft: string,
    forumId = forumsOf(board)[0].id,
    topicType = 0,
    boards: readonly Board[] = [board],
  ) {
    this.topicType = topicType;
    this.place = [`${draft}Content`, board.gid];
    this.board = board;
    this.forumId = forumId;
    makeAutoObservable<this, 'place'>(this, {
      place: false,
      board: observableRef,
      pictures: false,
      topicType: false,
      terms: false,
      charts: observableRef,
      tags: observableRef,
      forget: false,
    });
    const forgetCharts = keepDraft<readonly OwnRow[]>(`${draft}Charts`, board.gid, {
      read: () => this.charts,
      restore: kept => {
        if (!this.charts.length) this.charts = kept;
      },
    });
    const forgetChoices = keepDraft<Choices>(`${draft}Choices`, board.gid, {
      read: () => this.choices,
      restore: kept => this.restore(kept, boards),
    });
    this.forget = () => {
      forgetCharts();
      forgetChoices();
    };
  }

  get choices(): Choices {
    const {board, forumId, tags, terms} = this;
    return {gid: board.gid, forumId, tags, ...terms.chosen};
  }

  private restore({gid, forumId, tags, ...terms}: Choices, boards: readonly Board[]) {
    const board = boards.find(each => each.gid === gid);
    if (board && forumsOf(board).some(({id}) => id === forumId)) Object.assign(this, {board, forumId});
    this.tags = tags;
    this.terms.restore(terms);
  }

  /** Chooses another board. The chosen part belonged to the former one. */
  moveTo(board: Board) {
    if (board === this.board) return;
    this.board = board;
    this.forumId = forumsOf(board)[0].id;
  }

  toggleTag(tag: string) {
    const others = this.tags.filter(each => each !== tag);
    this.tags = others.length < this.tags.length ? others : [...others, tag];
  }

  removeChart(chart: OwnRow) {
    this.charts = this.charts.filter(each => each !== chart);
  }

  async pick() {
    const picked = await pickCharts({most: CHARTS, action: '放进帖子', own: true, chosen: this.charts});
    if (picked.length) this.setCharts(picked);
  }

  private setCharts(charts: readonly OwnRow[]) {
    this.charts = charts;
  }

  /** The same for what was written in the editor: its pictures stand within the text. */
  async sendLong(subject: string, html: string) {
    const {sendable} = await import('../../ground/editor/sendable.ts');
    const {content, attachIds} = await sendable(html, pictures => {
      this.pictures.hold(pictures);
      return this.pictures.bring('topic');
    });
    return this.post(subject, content, attachIds, html);
  }

  /** Answers the new topic's id. `paid` is what only those read who pay, where the topic has a price. */
  async send(subject: string, written: string, paid = '') {
    const attachIds = await this.pictures.bring('topic');
    return this.post(subject, soldMarkup(written, this.terms.price ? paid : ''), attachIds.join(), written + paid);
  }

  private async post(subject: string, content: string, attachIds: string, written: string) {
    const {board, forumId, topicType} = this;
    const {isAnonymous, price} = this.terms;
    const paipanIds = this.charts.map(({id}) => id).join();
    const topic = {bbsGid: board.gid, forumId, subject, content, isAnonymous, price, attachIds, paipanIds, topicType};
    // Pictures get other numbers when they are brought anew.
    const pictures = this.pictures.getMedias().map(({name}) => name);
    const words = {...topic, content: written, attachIds: pictures, tags: this.tags};
    const options = {busy: true, draft: {place: this.place, words}};
    try {
      const {topicId} = await ask('easyTopicAction', 'addTopic', {...topic, tags: this.tags.join()}, options);
      emitter.emit(TOPICS_CHANGED);
      return topicId;
    } catch (failure) {
      // A first attempt may have got through, with other words: its pictures are taken.
      if (!(failure as Refused).isUnanswered) this.pictures.forget();
      throw failure;
    }
  }
}
