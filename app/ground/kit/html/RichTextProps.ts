import type {ReactNode} from 'react';
import type {StyleProp, TextStyle} from 'react-native';
import type {Node} from '../../../../markup/parseHtml.ts';

export type RichTextProps = {
  html: string;
  /** The app's own words are translated, what people have written isn't. */
  byApp?: boolean;
  /** As wide as the place that it stands in, unless told otherwise. */
  width?: number;
  /** The style of its paragraphs. */
  textStyle?: StyleProp<TextStyle>;
  /** Between its paragraphs. Texts from an editor need none: their writers leave lines empty. */
  gap?: number;
  /**
   * The elements that count, for texts that anybody may have written. All others are drawn as words alone, without attributes but
   * for the address of a picture.
   */
  only?: ReadonlySet<string>;
  /** Which of their attributes count besides. Their links lead to the web and nowhere else. */
  keeps?: readonly string[];
  /** Opens the page of ours that a picture links to, with all pairs of the link. Without it pictures are not pressable. */
  gotoPage?(page: string, params: Record<string, string>): void;
  /** Runs when a picture whose link doesn't count is pressed: pages open their viewer. */
  openPicture?(address: string): void;
  /**
   * Draws an element or a piece of text in place of the usual way: pictures that open the viewer, videos, charts, a paywall. It
   * is asked once for each, in reading order, and answers undefined for what it leaves alone and null for what is not to be seen.
   */
  drawNode?(node: Node): ReactNode;
  /** Opens a link of the text, whatever it names; without it the phone opens web, mail and phone links. */
  openLink?(link: string): void;
};
