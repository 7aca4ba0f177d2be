/*
 * Serves a read-only page on which the operator reads one article before deciding on it. A request
 * is checked against its pass first; then the stored BBCode becomes HTML, is parsed into nodes, is
 * drawn again with a short list of bare tags, and last gets its pictures put in.
 */
import {bbcodeToHtml} from '../../../markup/bbcodeToHtml.ts';
import {type Node, parseHtml} from '../../../markup/parseHtml.ts';
import {mayAudit} from '../../ground/desk/index.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import type {Routes} from '../../ground/site.ts';
import {articleOf, coverOf, picturesOf} from './article.ts';

/**
 * The route below spells this path out again with the pass behind it, and the pass is checked
 * against what this returns, so the two have to change together.
 */
export const auditPath = (id: number) => `/audit/article/${id}`;

const PLAIN = new Set('p b i u strike sub sup blockquote ul ol li h1 h2 h3 h4 h5 h6 table tr td'.split(' '));

/** Draws people's texts without the attributes of their tags. */
const plain = (node: Node): string => {
  if (typeof node === 'string') return escape(node);
  const {tag, attributes, children} = node;
  if (tag === 'br' || tag === 'hr') return `<${tag}>`;
  const words = children.map(plain).join('');
  // The operator also has to judge where a link leads.
  if (tag === 'a') return `${words}（${escape(attributes.href ?? '')}）`;
  // A tag outside the set goes, but its words stay, along with any listed tags inside it.
  return PLAIN.has(tag) ? `<${tag}>${words}</${tag}>` : words;
};

const head =
  '<style>img { max-width: 100%; border-radius: 8px; display: block; margin: 8px 0 } .cover { width: 150px }</style>';

export const auditRoutes: Routes = (site, {db}) => {
  site.open.get<{Params: {id: string; pass: string}}>(
    '/audit/article/:id(^\\d{1,15})/:pass',
    async (request, reply) => {
      // Fifteen digits at most keep the number exact, as integers are up to about 9.007e15.
      const id = Number(request.params.id);
      // The article is looked up only after the pass holds, and a refused pass gets the same
      // answer as an article that isn't there.
      const article = mayAudit(db, auditPath(id), request.params.pass) ? articleOf(db, id) : undefined;
      if (!article) return reply.callNotFound();
      const pictures = picturesOf(db, article);
      // Pictures are put in after the drawing, since plain would drop an image tag that came
      // earlier.
      const text = parseHtml(bbcodeToHtml(article.content))
        .map(plain)
        .join('')
        .replace(/\[attachment=(\d+)\]/g, (_, number: string) => {
          // Marks count from 1: attachment=1 takes pictures[0], while 0 or a number past the end
          // finds nothing and the mark vanishes.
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
