import {bbcodeToHtml} from '../../../markup/bbcodeToHtml.ts';
import {type Node, parseHtml} from '../../../markup/parseHtml.ts';
import type {Database} from '../../ground/database.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import type {Routes} from '../../ground/site.ts';
import {articleOf, coverOf, picturesOf} from './article.ts';

const DAY = 86_400_000;

const sign = (db: Database, id: number, until: number) =>
  db.get<{signature: string}>('SELECT keyedDigest(?) AS signature', `audit article ${id} ${until}`)!.signature;

/** The address at which the operator can read a waiting article for a day. Nobody else can make one. */
export function addressToAudit(db: Database, id: number) {
  // The same one all day, so that the desk doesn't list another each time.
  const until = (Math.floor(Date.now() / DAY) + 2) * DAY;
  return `/audit/article/${id}/${until}.${sign(db, id, until)}`;
}

const PLAIN = new Set('p b i u strike sub sup blockquote ul ol li h1 h2 h3 h4 h5 h6 table tr td'.split(' '));

/** Draws people's texts without the attributes of their tags. */
const plain = (node: Node): string => {
  if (typeof node === 'string') return escape(node);
  const {tag, attributes, children} = node;
  if (tag === 'br' || tag === 'hr') return `<${tag}>`;
  const words = children.map(plain).join('');
  // The operator also has to judge where a link leads.
  if (tag === 'a') return `${words}（${escape(attributes.href ?? '')}）`;
  return PLAIN.has(tag) ? `<${tag}>${words}</${tag}>` : words;
};

const head =
  '<style>img { max-width: 100%; border-radius: 8px; display: block; margin: 8px 0 } .cover { width: 150px }</style>';

export const auditRoutes: Routes = (site, {db}) => {
  site.open.get<{Params: {id: string; pass: string}}>(
    '/audit/article/:id(^\\d{1,15})/:pass',
    async (request, reply) => {
      const [until, signature] = request.params.pass.split('.');
      const id = Number(request.params.id);
      const isOurs = signature === sign(db, id, Number(until)) && Number(until) > Date.now();
      const article = isOurs ? articleOf(db, id) : undefined;
      if (!article) return reply.callNotFound();
      const pictures = picturesOf(db, article);
      const text = parseHtml(bbcodeToHtml(article.content))
        .map(plain)
        .join('')
        .replace(/\[attachment=(\d+)\]/g, (_, number: string) => {
          const picture = pictures[Number(number) - 1];
          return picture ? `<img alt="" src="${escape(picture.address)}">` : '';
        });
      const cover = coverOf(db, article);
      reply
        .type('text/html; charset=utf-8')
        .header('Referrer-Policy', 'no-referrer')
        .header('Cache-Control', 'no-store');
      return layout(
        {title: article.title, head},
        `<h1>${escape(article.title)}</h1>${cover && `<img class="cover" alt="封面" src="${escape(cover)}">`}${text}`,
      );
    },
  );
};
