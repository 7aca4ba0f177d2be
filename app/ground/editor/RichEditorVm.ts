/*
 * Stands between the toolbar, the page around it and the web page in which the text is edited.
 * Commands go out through send, and everything that comes back arrives in hear, which updates the
 * observed fields and calls the owner's callbacks. The editor starts in its own time, so a text or
 * a report asked for too early is held back until it says 'ready'.
 */
import {makeAutoObservable} from 'mobx';
import {keptFiles} from '../platform/keptFiles';
import type {EditorViewRef} from '../platform/webPage.ts';

type Message =
  | {type: 'ready' | 'focus' | 'blur'}
  | {type: 'change'; html: string; isEmpty: boolean; isAnswer: boolean}
  | {type: 'state'; active: string[]; size: string; color: string}
  | {type: 'picture'; address: string}
  | {type: 'imageError'; data: string};

export type Panel = 'font' | 'paragraph';

/** What has been written in an editor, and how the text at the caret looks. */
export class RichEditorVm {
  contentHtml = '';
  isEmpty = true;
  hasFocus = false;
  active: readonly string[] = [];
  size = '';
  color = '';
  panel: Panel | undefined = undefined;
  /**
   * Not observed: it is set while React attaches the view and must not cause a render. Without a
   * view, send does nothing.
   */
  view: EditorViewRef | null = null;
  private readonly onChange: (html: string) => void;
  private readonly onRefused: () => void;
  private isReady = false;
  private reported: (() => void) | undefined = undefined;

  constructor(onChange: (html: string) => void, onRefused: () => void) {
    this.onChange = onChange;
    this.onRefused = onRefused;
    // autoBind lets hear be handed over as a bare function without losing this.
    makeAutoObservable<this, 'onChange' | 'onRefused' | 'isReady' | 'reported'>(
      this,
      {view: false, onChange: false, onRefused: false, isReady: false, reported: false},
      {autoBind: true},
    );
  }

  /** Shows a text that was written earlier. */
  open(html: string) {
    this.contentHtml = html;
    // Before 'ready' the text just waits in contentHtml, and hear sends it later.
    if (this.isReady) this.send('content', {value: html});
  }

  send(command: string, more: object = {}) {
    this.view?.post({command, ...more});
  }

  addPicture = async (address: string) => this.send('picture', {address, content: await keptFiles.picture(address)});

  /** The text to its last sign, which the editor otherwise tells when its writer pauses. */
  async finished() {
    // The resolver is stored before the report is asked for, so the answer can't come too early.
    // Only a change marked isAnswer resolves it.
    const told = new Promise<void>(resolve => (this.reported = resolve));
    this.send('report');
    await told;
    this.reported = undefined;
    return this.contentHtml;
  }

  isSelect(command: string) {
    return this.active.includes(command);
  }

  toggle(panel: Panel) {
    this.panel = this.panel === panel ? undefined : panel;
  }

  hear(text: string) {
    const message = JSON.parse(text) as Message;
    if (message.type === 'ready') {
      this.isReady = true;
      if (this.contentHtml) this.open(this.contentHtml);
      // Asked for after the text was sent, so that the report contains it.
      if (this.reported) this.send('report');
    } else if (message.type === 'change') {
      const {html, isEmpty, isAnswer} = message;
      Object.assign(this, {contentHtml: html, isEmpty});
      // An empty editor may still hold some markup; the owner gets '' instead.
      this.onChange(isEmpty ? '' : html);
      // Another one may have been on its way when the report was asked for, and lack the last words.
      if (isAnswer) this.reported?.();
    } else if (message.type === 'state') {
      const {active, size, color} = message;
      Object.assign(this, {active, size, color});
    } else if (message.type === 'picture') void this.show(message.address);
    else if (message.type === 'imageError') this.onRefused();
    else this.hasFocus = message.type === 'focus';
  }

  private async show(address: string) {
    this.send('show', {address, content: await keptFiles.picture(address)});
  }
}
