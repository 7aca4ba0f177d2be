import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {bbcodeToHtml} from '../../../markup/bbcodeToHtml.ts';
import {wordsOf as wordsIn} from '../../../markup/words.ts';
import {type Attached, sendableAgain, withAttached} from '../../ground/editor/attached.ts';
import {CHANGED, chooseText} from '../../ground/editor/chooseText.tsx';
import {isKept, picturesIn} from '../../ground/editor/keptPictures.ts';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import {choosePictures, type MediaItem, MediaList} from '../../ground/media/index.ts';
import {ask, Refused, wordsOf} from '../../ground/network/ask.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {VipVm} from '../../people/vip/index.ts';
import {minuteOf, SOONEST, timeOf} from '../contributions/index.ts';
import {goRichEditor, leaveEditor} from './goRichEditor.ts';
import {DRAFT, forgetDraft, noteSaved, readDraft, type Saved} from './localDrafts.ts';

export type Plate = {id: number; title: string; forums: readonly {id: number; name: string}[]};

/** The groups in which articles stand. */
const GROUPS = [
  {id: 106, title: '易学讲堂'},
  {id: 108, title: '专业交流'},
];
/** Each topic here has a film. */
const FILMS = 1065;
const LATEST = 30 * 86_400_000;
const COVER = {width: 368, height: 288};
const SUMMARY = 90;

/** What its author has chosen for an article, beside its text. */
type Choices = {
  gid: number;
  forumId: number;
  originalFlag: boolean;
  /** The address of a picture: one of the article's own, or one for lists alone. Nothing until somebody chooses. */
  cover: string | undefined;
  /** One from the album. */
  album: string;
};

async function loadPlates(): Promise<Plate[]> {
  const gids = GROUPS.map(({id}) => id).join();
  const {allForumData} = await ask('easyBbsAction', 'getForumNameByGids', {gids});
  return GROUPS.map(group => ({
    ...group,
    forums: (allForumData[group.id] ?? []).filter(({id}) => id !== FILMS),
  }));
}

/** An article as it stands on this phone, with what the service knows of it. */
export async function loadArticle(localCacheId: string) {
  const [{subject, html, saved}, open] = await Promise.all([readDraft(localCacheId), loadPlates()]);
  // The editor leads on from no empty text: it was written on another phone, or by somebody else.
  if (!html) throw new Refused({succText: '没有找到这篇文章'}, false);
  const served = saved && (await articleOf(saved.topicId));
  const topicId = served ? saved.topicId : 0;
  const plates = served?.home ? [{...served.home, id: served.gid}] : open;
  return new ArticleForm(localCacheId, {subject, html, topicId, plates, served, saved});
}

const GONE = 404;

/** Nothing if its author has deleted it on another phone: it then begins anew from this one. */
async function articleOf(topicId: number) {
  try {
    return (await ask('contribution', 'getDraftInfo', {topicId})).data;
  } catch (failure) {
    if (failure instanceof Refused && failure.code === GONE) return undefined;
    throw failure;
  }
}

type Loaded = {
  subject: string;
  html: string;
  topicId: number;
  plates: readonly Plate[];
  /** As this phone opened it; others may have changed it since. */
  saved?: Saved;
  served?: {
    pictures: readonly Attached[];
    coverImg: string;
    coverImgId: number;
    gid: number;
    forumId: number;
    originalFlag: boolean;
    publishTime: number;
  };
};

/** The last step before an article is kept or handed in. */
export class ArticleForm {
  readonly localCacheId: string;
  readonly title: string;
  readonly html: string;
  readonly plates: readonly Plate[];
  topicId: number;
  choices: Choices;
  dutyFlag = false;
  timingPublishFlag = false;
  /** "YYYY-MM-DD HH:mm" in Beijing, and empty unless it is chosen. */
  publishTime = '';
  /** A running campaign in which the article would take part. */
  campaign = '';
  /** One request at a time. */
  sending: 'draft' | 'publish' | undefined = undefined;
  readonly pictures = new MediaList();
  private readonly album = new MediaList();
  private readonly ids = new Map<string, number>();
  private readonly known: readonly Attached[];
  private readonly forgetChoices: () => void;
  /** The revision on which this text stands. */
  private opened: number;

  constructor(localCacheId: string, {subject, html, topicId, plates, served, saved}: Loaded) {
    this.localCacheId = localCacheId;
    this.title = subject.trim();
    this.html = html;
    this.plates = plates;
    this.topicId = topicId;
    this.known = [...(saved?.pictures ?? []), ...(served?.pictures ?? [])];
    this.opened = saved?.revision ?? 0;
    for (const {address, id} of this.known) this.ids.set(DomainUtil.getImgUrl(address), id);
    const cover = served?.coverImg && DomainUtil.getImgUrl(served.coverImg);
    if (cover) this.ids.set(cover, served!.coverImgId);
    this.choices = {
      gid: served?.gid || plates[0].id,
      forumId: served?.forumId || (plates[0].forums[0]?.id ?? 0),
      originalFlag: served?.originalFlag ?? true,
      cover: cover || undefined,
      album: cover && !picturesIn(html).includes(cover) ? cover : '',
    };
    // A time that has come too near can't be kept.
    if (served && served.publishTime - Date.now() >= SOONEST)
      this.updateTimingPublishFlag(true, minuteOf(served.publishTime));
    makeAutoObservable<this, 'album' | 'ids' | 'known' | 'forgetChoices' | 'opened'>(this, {
      localCacheId: false,
      title: false,
      html: false,
      plates: false,
      choices: observableRef,
      pictures: false,
      album: false,
      ids: false,
      known: false,
      forgetChoices: false,
      opened: false,
    });
    this.forgetChoices = keepDraft<Choices>(`${DRAFT}Choices`, localCacheId, {
      read: () => this.choices,
      restore: kept => (this.choices = kept),
    });
  }

  get summary() {
    const line = wordsIn(this.html).replace(/\s+/g, ' ').trim();
    return line.length > SUMMARY ? `${line.slice(0, SUMMARY)}…` : line;
  }

  private get length() {
    return wordsIn(this.html).replace(/\s/g, '').length;
  }

  get covers() {
    const own = picturesIn(this.html);
    return this.choices.album ? [...own, this.choices.album] : own;
  }

  /** The first picture stands for the article unless its author chooses. */
  get cover() {
    const {cover} = this.choices;
    return cover === undefined || (cover && !this.covers.includes(cover)) ? (this.covers[0] ?? '') : cover;
  }

  get forums() {
    return this.plates.find(({id}) => id === this.choices.gid)?.forums ?? [];
  }

  choose(choices: Partial<Choices>) {
    this.choices = {...this.choices, ...choices};
    if (choices.forumId !== undefined) void this.findCampaign();
  }

  /** A group without forums leaves none chosen. */
  updateGid(gid: number) {
    this.choose({gid, forumId: this.plates.find(({id}) => id === gid)?.forums[0]?.id ?? 0});
  }

  /** Another press on it leaves the article without one. */
  toggleCover(address: string) {
    this.choose({cover: this.cover === address ? '' : address});
  }

  async pickCover() {
    const [picked] = await choosePictures({most: 1, crop: COVER});
    if (!picked) return;
    const kept = drafts.keepFile(`${DRAFT}Choices`, this.localCacheId, picked);
    const album = await kept.catch(() => Toast.show('存储空间不足，图片没有放进去'));
    if (album) this.choose({album, cover: album});
  }

  /** The chosen time is forgotten with the switch. */
  updateTimingPublishFlag(isTimed: boolean, publishTime = '') {
    this.timingPublishFlag = isTimed;
    this.publishTime = isTimed ? publishTime : '';
  }

  updateDutyFlag(isAccepted: boolean) {
    this.dutyFlag = isAccepted;
  }

  async findCampaign() {
    const {forumId} = this.choices;
    const forumName = this.forums.find(({id}) => id === forumId)?.name ?? '';
    const {topicId, length} = this;
    const asked = {type: 'TOPIC', forumName, length, topicId} as const;
    const found = forumId ? await ask('topicActivity', 'getMatching', asked).catch(() => undefined) : undefined;
    if (forumId === this.choices.forumId) runInAction(() => (this.campaign = found?.data[0]?.name ?? ''));
  }

  checkPublishTiming() {
    if (!this.timingPublishFlag || !VipVm.userVip) return true;
    if (!this.publishTime) return this.refuse('请选择定时发布时间');
    const wait = timeOf(this.publishTime) - Date.now();
    return (wait >= SOONEST && wait <= LATEST) || this.refuse('定时发布可选时间为：当前+12小时-30天内');
  }

  private refuse(words: string) {
    Toast.show(words);
    return false;
  }

  /** Answers whether the service has it. */
  async saveDraft() {
    const isSaved = await this.send('draft');
    if (isSaved) Toast.show('已保存至草稿箱');
    return isSaved;
  }

  async publishArticle() {
    if (!this.checkPublishTiming()) return false;
    if (!this.choices.forumId) return this.refuse('请选择发布板块');
    const isSent = await this.send('publish');
    if (isSent) this.forget();
    return isSent;
  }

  private forget() {
    this.forgetChoices();
    forgetDraft(this.localCacheId);
  }

  private async send(kind: 'draft' | 'publish') {
    if (this.sending) return false;
    this.sending = kind;
    try {
      return await this.write(kind);
    } catch (failure) {
      // An upload tells in its message why a picture isn't taken.
      if (!isCancelled(failure)) Toast.show(wordsOf(failure) || (failure as Error).message || '操作失败');
      return false;
    } finally {
      runInAction(() => (this.sending = undefined));
    }
  }

  private async write(kind: 'draft' | 'publish', aside?: 'former' | 'given'): Promise<boolean> {
    const {gid, forumId, originalFlag} = this.choices;
    const written = await sendableAgain(this.html, this.known, items => this.bring(this.pictures, items));
    const article = {
      ...written,
      draftFlag: kind === 'draft',
      originalFlag,
      gid,
      forumId,
      coverImgId: String(await this.coverId()),
      title: this.title,
      topicId: this.topicId,
      publishTime: VipVm.userVip ? this.publishTime : '',
      key: this.localCacheId,
      opened: this.opened,
      aside,
    };
    try {
      const {data, revision} = await ask('contribution', 'saveOrUpdateArticle', article);
      if (aside === 'given') return true;
      runInAction(() => (this.topicId = data));
      this.opened = revision;
      const {title: subject, html, known: pictures} = this;
      noteSaved(this.localCacheId, {topicId: data, subject, html, revision, pictures});
      return true;
    } catch (failure) {
      if (!(failure instanceof Refused && failure.code === CHANGED)) throw failure;
      return this.settle(kind, failure.data.topicId);
    }
  }

  /** Another phone has changed the article since this one opened it. Both texts stay, and its author says which one goes on. */
  private async settle(kind: 'draft' | 'publish', topicId: number) {
    const {title, content, pictures, revision} = (await ask('contribution', 'getDraftInfo', {topicId})).data;
    const other = {subject: title, html: withAttached(bbcodeToHtml(content), pictures), at: revision};
    const chosen = await chooseText({subject: this.title, html: this.html}, other);
    if (chosen === 'own') {
      this.opened = revision;
      return this.write(kind, 'former');
    }
    if (chosen === 'other' && (await this.write('draft', 'given'))) {
      this.forget();
      if (leaveEditor()) await goRichEditor({topicId});
      Toast.show('另一份在草稿箱里');
    }
    return false;
  }

  private async coverId() {
    const {cover} = this;
    if (isKept(cover) && !this.ids.has(cover)) {
      const name = cover.slice('kept:'.length);
      await this.bring(this.album, [{path: cover, name, mime: 'image/jpeg', type: 'image'}]);
    }
    return this.ids.get(cover) ?? 0;
  }

  /** Files that have arrived for an attempt that failed later don't travel again. */
  private async bring(list: MediaList, items: readonly MediaItem[]) {
    list.hold(items);
    const ids = await list.bring('topic');
    for (const [place, {path}] of items.entries()) this.ids.set(path, ids[place]);
    return ids;
  }
}
