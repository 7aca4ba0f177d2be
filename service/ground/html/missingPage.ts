import {layout} from './layout.ts';

export const missingPage = layout(
  {title: '没有这个页面'},
  '<h1>没有这个页面</h1>\n<p>它可能已经移走，或者地址写错了。</p>',
);
