import type {FastifyReply, FastifyRequest} from 'fastify';

/** The shop's web pages are pages of the app. A link's value ends at the signs that are written by number here. */
export async function openWebPage({url}: FastifyRequest, reply: FastifyReply) {
  const pageData = JSON.stringify({urlPath: url}).replace(/[?=&#]/g, sign => `\\u00${sign.charCodeAt(0).toString(16)}`);
  return reply.redirect(`/?name=pages_shopWebHome&pageParams=${encodeURI(pageData)}`);
}
