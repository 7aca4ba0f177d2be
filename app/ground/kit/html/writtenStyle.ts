import type {TextStyle} from 'react-native';

type Reader = (value: string) => TextStyle | false;

const isColour = (value: string) => /^(#[\da-f]{3,8}|rgba?\([\d\s,.%]+\)|[a-z]{3,20})$/.test(value);
const sizes = new Map([
  ['small', 13],
  ['medium', 16],
  ['large', 18],
  ['x-large', 22],
]);

/** The styles that an editor's toolbar can set, within readable bounds. All others of an element are passed over. */
const readers = new Map<string, Reader>([
  ['color', value => isColour(value) && {color: value}],
  ['background-color', value => isColour(value) && {backgroundColor: value}],
  ['font-weight', value => /^(bold|[6-9]00)$/.test(value) && {fontWeight: '700'}],
  ['font-style', value => value === 'italic' && {fontStyle: 'italic'}],
  ['text-align', value => /^(left|center|right)$/.test(value) && {textAlign: value as 'left'}],
  ['text-decoration', value => /^(underline|line-through)$/.test(value) && {textDecorationLine: value as 'underline'}],
  [
    'font-size',
    value => {
      const size = sizes.get(value) ?? (value.endsWith('px') && Number.parseFloat(value));
      const fontSize = size && Math.min(32, Math.max(12, size));
      return !!fontSize && {fontSize, lineHeight: fontSize * 1.6};
    },
  ],
]);

/** The sizes of font tags, from 1 to 7: as the editor shows them, which is a browser's. */
const FONT_SIZES = ['', '12px', '13px', '16px', '18px', '24px', '28px', '32px'];

export function writtenStyle({style = '', color = '', align = '', size = ''}: Record<string, string>): TextStyle {
  const written = `color:${color};text-align:${align};font-size:${FONT_SIZES[Number(size)] ?? ''};${style}`;
  const rules = written.toLowerCase().split(';');
  return Object.assign(
    {},
    ...rules.map(rule => {
      const [name, value = ''] = rule.split(':');
      return readers.get(name.trim())?.(value.trim());
    }),
  );
}
