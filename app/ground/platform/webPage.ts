import type {Ref} from 'react';

/** The address for a web view, with what it tells the server there. */
export type WebAddress = {uri: string; headers: Record<string, string>};

/** What a page posts to the app. `url` is the page, or only the origin, that it came from. */
export type WebMessage = {nativeEvent: {data: string; url: string}};

export type WebViewProps = {
  source: WebAddress;
  /** Stands at the end of the browser's own name for itself. */
  agentName: string;
  title: string;
  /** Asked before the page moves on to another address; false keeps it where it is. */
  mayLoad(url: string): boolean;
  onProgress(part: number): void;
  onEnd(): void;
  onFail(): void;
  onMessage(message: WebMessage): void;
};

/** Phones take texts in it alone, browsers files as well. */
export type EditorViewRef = {post(message: object): void};
export type EditorViewProps = {
  ref: Ref<EditorViewRef>;
  /** The whole page, as HTML. */
  document: string;
  title: string;
  onMessage(text: string): void;
};
