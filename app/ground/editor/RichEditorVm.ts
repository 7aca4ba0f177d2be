import {makeAutoObservable} from 'mobx';
import type {EditorViewRef} from '../platform/webPage.ts';

type Message =
  | {type: 'ready' | 'focus' | 'blur'}
  | {type: 'change'; html: string; isEmpty: boolean}
  | {type: 'state'; active: string[]; size: string; color: string}
  | {type: 'imageError'; data: string};

export type Panel = 'font' | 'paragraph';

/** What has been written in an editor, and how the text at the caret looks. */
export class RichEditorVm {
  contentHtml: string;
  isEmpty = true;
  hasFocus = false;
  active: readonly string[] = [];
  size = '';
  color = '';
  panel: Panel | undefined = undefined;
  view: EditorViewRef | null = null;
  private readonly onChange: (html: string) => void;
  private readonly onRefused: () => void;

  constructor(initial: string, onChange: (html: string) => void, onRefused: () => void) {
    this.contentHtml = initial;
    this.onChange = onChange;
    this.onRefused = onRefused;
    makeAutoObservable<this, 'onChange' | 'onRefused'>(
      this,
      {view: false, onChange: false, onRefused: false},
      {autoBind: true},
    );
  }

  send(command: string, value?: string) {
    this.view?.post(JSON.stringify({command, value}));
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
      if (this.contentHtml) this.send('content', this.contentHtml);
    } else if (message.type === 'change') {
      const {html, isEmpty} = message;
      Object.assign(this, {contentHtml: html, isEmpty});
      this.onChange(isEmpty ? '' : html);
    } else if (message.type === 'state') {
      const {active, size, color} = message;
      Object.assign(this, {active, size, color});
    } else if (message.type === 'imageError') this.onRefused();
    else this.hasFocus = message.type === 'focus';
  }
}
