/*
 * Holds what is written about one album, keeps it as a draft while it differs from what the form
 * began with, and sends it. A chosen cover is copied into the same draft, and only `submit` brings
 * it to the service. After an accepted submission the draft is told first, then the listeners to
 * `contributionsChanged`.
 */
import {makeAutoObservable} from 'mobx';
import {CheckedForm} from '../../ground/kit/CheckedForm.ts';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import {pickFrom} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {COVER} from './CoverSheet.tsx';
import {bringCover} from './enrol.ts';

export type Album = Reply<'videoAlbum', 'listSet'>['albums'][number];

/**
 * `AlbumPage` offers to add videos at `RESOLVE` alone.
 */
export const AuditStatus = {AUDIT: 0, EDIT_AUDIT: 1, RESOLVE: 2, REJECT: 3} as const;
export const PayType = {Free: 0, fixed: 1, ratio: 2} as const;

/** The name under which drafts know what is written about an album. */
const DRAFT = 'videoAlbum';
/** At full price: an album of free films is free anyway, and nobody gives the others away by mistake. */
const NEW = {title: '', desc: '', cover: '', forumId: 0, payType: PayType.ratio as number, price: 10};
type Written = typeof NEW;

/** An album that is made or changed. */
export class AlbumForm {
  readonly id: number;
  readonly form: CheckedForm<Written>;
  private readonly draftId: string;
  private readonly sent: () => void;

  constructor(album?: Partial<Album>) {
    // 0 stands for an album that the service doesn't have yet. All such albums share the draft id
    // `new`, so what was begun comes back with the next new one.
    this.id = album?.id ?? 0;
    this.draftId = String(this.id || 'new');
    // Fields of `album` win over those of `NEW`, even where they are present but undefined. Naming
    // the six leaves out the rest of a served album, which isn't the form's to send.
    const {title, desc, cover, forumId, payType, price} = {...NEW, ...album};
    this.form = new CheckedForm({title, desc, cover, forumId, payType, price});
    this.form.fields.add('cover').add('forumId');
    // Taken before `keepDraft` gets its `read`, which compares with it. A title that is changed
    // and then changed back counts as nothing written.
    const given = JSON.stringify(this.form.values);
    this.sent = keepDraft<Written>(DRAFT, this.draftId, {
      read: () => (JSON.stringify(this.form.values) === given ? undefined : this.form.values),
      restore: kept => this.form.set(kept),
    });
    makeAutoObservable<this, 'draftId' | 'sent'>(this, {id: false, form: false, draftId: false, sent: false});
  }

  async coverPicker() {
    const [picture] = await pickFrom('album', {crop: COVER});
    if (picture) this.form.set({cover: await drafts.keepFile(DRAFT, this.draftId, picture)});
  }

  /** Answers whether it waits for the operator now. */
  async submit() {
    const isTaken = await this.form.submit(async values => {
      const album = {...values, id: this.id, cover: await bringCover(values.cover)};
      // Only a new album hands its draft to the request.
      const draft = this.id ? undefined : {place: [DRAFT, this.draftId] as const, words: values};
      await ask('videoAlbum', this.id ? 'updateVideoAlbum' : 'addSet', album, {pressed: true, draft});
    });
    if (!isTaken) return false;
    this.sent();
    emitter.emit('contributionsChanged', undefined);
    return true;
  }
}
