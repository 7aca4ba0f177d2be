/*
 * Holds the text for one piece of writing and carries it from typing to sending. Typed text is cut
 * to its limit, told to the recorder, and kept as a draft, or in plain state for an edit.
 * Submitting hands it to the thread's pen and clears the draft only once that has succeeded.
 */
import {useRef, useState} from 'react';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {announce} from '../../ground/platform/announce';
import {readable} from '../../ground/shell/I18n.ts';
import {rewardGuide} from './rewardGuide.ts';
import {type Suggestion, Suggestions} from './Suggestions.ts';
import {contentOf} from './talk.ts';
import {TextInputRecorder} from './TextInputRecorder.ts';
import type {Thread} from './Thread.ts';
import {draftOf, fitted, mostOf, type Writing} from './writing.ts';

/** What is being written on a question, from its first sign until it is sent. */
export function useWriting(thread: Thread, writing: Writing, phrases: readonly string[]) {
  const {kind, floor} = writing;
  const isAnswer = kind === 'joinDisscuss';
  const isEdit = kind === 'assertionEdit';
  const [draft, keep, sent] = useDraft('question', draftOf(writing));
  const [edited, edit] = useState(() => (floor && isEdit ? contentOf(floor) : ''));
  const [suggestions] = useState(() => new Suggestions(phrases));
  const text = isEdit ? edited : draft;
  const most = mostOf(writing);

  const recorder = useRef<TextInputRecorder>(undefined);
  // Text that stands there before the first sign was written earlier.
  const recorderOf = (held: string) => (recorder.current ??= new TextInputRecorder({text: held}));

  const change = (next: string) => {
    // The old text shows where the insertion ends, so what follows it survives: with room for 3
    // signs of length one, "ab" changed to "aXYb" becomes "aXb".
    const fit = fitted(text, next, most);
    recorderOf(text).change(fit);
    (isEdit ? edit : keep)(fit);
    if (isAnswer) suggestions.change(fit);
  };
  const choose = (suggestion: Suggestion) => {
    const next = fitted(text, suggestions.choose(suggestion), most);
    // Offered phrases are nobody else's words.
    recorder.current = new TextInputRecorder({text: next, maxLen: recorder.current?.maxLen});
    keep(next);
  };
  const submit = async () => {
    try {
      await thread.pen.send(writing, isAnswer || isEdit ? recorderOf(text).obfuscate(text) : text);
    } catch {
      // The request has said why. The text stays.
      return;
    }
    sent();
    announce(readable('已发送', true));
    // Another writing may have been begun during the wait, and must stay open.
    if (thread.pen.writing === writing) thread.pen.putDown();
    // Does nothing unless a pumpAsk was sent.
    void rewardGuide(thread, writing);
  };
  return {text, suggestions, change, choose, submit};
}
