import {isUnchanged, type Opened} from '../../ground/editor/Opened.ts';
import {drafts} from '../../ground/shell/drafts.ts';

/** The name under which drafts know what is written in the editor. Their id is the time at which each was begun. */
export const DRAFT = 'contributed';
const parts = ['Subject', 'Content', 'Choices', 'Saved'] as const;

/** The service's copy of it. */
export type Saved = Opened & {topicId: number};

type LocalDraft = {
  localCacheId: string;
  subject: string;
  html: string;
  saved: Saved | undefined;
  /** When its author last wrote on it. */
  at: number;
};

async function allDrafts(): Promise<LocalDraft[]> {
  const [subjects, contents, , saved] = await Promise.all(parts.map(part => drafts.all(`${DRAFT}${part}`)));
  const ids = new Set([...subjects, ...contents].map(({id}) => String(id)));
  const of = (rows: typeof subjects, id: string) => rows.find(row => String(row.id) === id);
  return [...ids].map(localCacheId => {
    const [subject, content] = [of(subjects, localCacheId), of(contents, localCacheId)];
    return {
      localCacheId,
      subject: subject?.value ?? '',
      html: content?.value ?? '',
      saved: of(saved, localCacheId)?.value,
      at: Math.max(subject?.at ?? 0, content?.at ?? 0),
    };
  });
}

/** Drafts that only this phone knows, the latest first. */
export const localDrafts = async () =>
  (await allDrafts())
    .filter(draft => (draft.subject || draft.html) && !(draft.saved && isUnchanged(draft.saved, draft)))
    .sort((one, other) => other.at - one.at);

/** Takes in an article of the service, unless something was changed here since. Answers by which the editor opens it. */
export async function keepServed(served: Saved) {
  const {topicId, subject, html} = served;
  const held = (await allDrafts()).find(({saved}) => saved?.topicId === topicId);
  if (held?.saved && !isUnchanged(held.saved, held)) return held.localCacheId;
  const id = held?.localCacheId ?? String(Date.now());
  drafts.clear(`${DRAFT}Choices`, id);
  drafts.save(`${DRAFT}Subject`, subject, id);
  drafts.save(`${DRAFT}Content`, html, id);
  noteSaved(id, served);
  return id;
}

export const noteSaved = (id: string, saved: Saved) => drafts.save(`${DRAFT}Saved`, saved, id);

/** With its pictures. */
export const forgetDraft = (id: string) => parts.forEach(part => drafts.clear(`${DRAFT}${part}`, id));

export async function readDraft(id: string) {
  const [subject = '', html = '', , saved] = await Promise.all(parts.map(part => drafts.get(`${DRAFT}${part}`, id)));
  return {subject, html, saved} as Pick<LocalDraft, 'subject' | 'html' | 'saved'>;
}

/** The service has it no longer. */
export async function forgetServed(topicIds: readonly number[]) {
  for (const {localCacheId, saved} of await allDrafts())
    if (saved && topicIds.includes(saved.topicId)) forgetDraft(localCacheId);
}
