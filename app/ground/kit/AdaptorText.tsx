import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {Platform, type StyleProp, StyleSheet, Text, type TextProps, type TextStyle} from 'react-native';
import {ConverterBean, readable} from '../shell/I18n.ts';
import {FontSizeStore} from '../shell/FontSizeStore.ts';
import {adapterSize, spText} from '../shell/scaling.ts';
import {answersKeys} from './press/answersKeys.ts';
import {voiceOf, withVoices} from './ownVoice.tsx';
import {useAnnounced} from './useAnnounced.ts';
import {noLoneSign, webStyle} from './webStyle.ts';

type Props = TextProps & {
  /** For the names of people, which nobody else may spell. */
  asWritten?: boolean;
  /** For words that people have told. They may look like something that the app says, and aren't translated. */
  byPeople?: boolean;
  /** For words that only the app can say: even the shortest phrase is known, also with a name in it. */
  byApp?: boolean;
};

/** Every text of the app: it grows with the screen and with the user's font step. */
export const AdaptorText = observer(function AdaptorText({
  style,
  children,
  asWritten,
  byPeople = false,
  byApp = false,
  ...settings
}: Props) {
  const {fontSize, lineHeight} = measures(style);
  const words = asWritten
    ? named(children)
    : inReadersWords(children, byPeople ? inReadersSigns : text => readable(text, byApp));
  const voice = voiceOf(words);
  return (
    <Text
      allowFontScaling={false}
      {...voice}
      lineBreakStrategyIOS="push-out"
      {...(settings.onPress && reached)}
      {...(settings.role === 'heading' && part)}
      {...settings}
      style={[
        noLoneSign,
        settings.onPress && wide,
        style,
        {fontSize: adapterSize(fontSize)},
        lineHeight ? {lineHeight: lineSize(lineHeight)} : undefined,
      ]}
    >
      {voice ? words : withVoices(words)}
      {Platform.OS !== 'web' && isLive(settings.role) && <Announced>{words}</Announced>}
    </Text>
  );
});

/** Browsers read out by themselves what has one of these roles. */
const isLive = (role: TextProps['role']) => role === 'alert' || role === 'status';

function Announced({children}: {children: ReactNode}) {
  useAnnounced(
    [children]
      .flat()
      .filter(part => typeof part === 'string')
      .join(''),
  );
  return null;
}

/** Lines that kept their distance would run into each other at the larger steps. */
export const lineSize = (points: number) => spText(points) + 1.4 * FontSizeStore.fontS;

/** Signs that no text has, one for each element within a sentence. */
const PLACES = 0xe000;
const PLACE = /([\uE000-\uE0FF])/;

/**
 * Not every text comes from a language table. Pieces that stand beside each other are one phrase to their reader, and so are those
 * around a link or a bold figure: languages put these in different places. If no book knows the whole, its pieces speak for
 * themselves.
 */
function inReadersWords(content: ReactNode, put: (text: string) => string): ReactNode {
  if (typeof content === 'string') return put(content);
  if (!Array.isArray(content)) return content;
  const pieces = inPieces(content);
  const elements = pieces.filter(piece => typeof piece !== 'string');
  if (elements.length && elements.length < pieces.length) {
    let next = PLACES;
    const whole = pieces.map(piece => (typeof piece === 'string' ? piece : String.fromCharCode(next++))).join('');
    const said = put(whole);
    if (said !== whole)
      return said.split(PLACE).map((part, index) => (index % 2 ? elements[part.charCodeAt(0) - PLACES] : part));
  }
  return pieces.map(piece => (typeof piece === 'string' ? put(piece) : piece));
}

function inPieces(content: readonly ReactNode[]) {
  const phrases: ReactNode[] = [];
  for (const part of content.flat() as ReactNode[]) {
    const isWritten = typeof part === 'string' || typeof part === 'number';
    if (isWritten && typeof phrases.at(-1) === 'string') phrases.push(`${phrases.pop()}${part}`);
    // What isn't drawn has no place.
    else if (part !== null && part !== undefined && typeof part !== 'boolean')
      phrases.push(isWritten ? `${part}` : part);
  }
  return phrases;
}

/** Newcomers, and people who hide or have left, get their name from us. */
const GIVEN = /^(易友\d+|匿名 \d+|已注销用户)$/;
const named = (name: ReactNode) => (typeof name === 'string' && GIVEN.test(name) ? readable(name, true) : name);

const inReadersSigns = (text: string) => ConverterBean.spelled(text);

/** Screen readers tell the parts of a page from its title, and go from one to the next. */
const part = webStyle({'aria-level': 2});

/** Room for a finger around the words, which moves nothing else. */
const wide = {paddingVertical: 10, marginVertical: -10, paddingHorizontal: 6, marginHorizontal: -6} as const;

/** A text that does something can be found by the keyboard, and says that it does. */
const reached = {role: 'link', tabIndex: 0, ...answersKeys} as const;

/** A later style without a size doesn't hide an earlier one, and neither does a size of 0. */
function measures(style: StyleProp<TextStyle>) {
  const styles = [style].flat(Infinity as 1).map(entry => StyleSheet.flatten(entry as StyleProp<TextStyle>));
  const last = (key: 'fontSize' | 'lineHeight') => styles.findLast(entry => entry?.[key])?.[key];
  return {fontSize: last('fontSize') ?? 14, lineHeight: last('lineHeight')};
}
