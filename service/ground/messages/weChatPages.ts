import type {FastifyInstance} from 'fastify';
import type {Services} from '../dispatch.ts';
import {layout} from '../html/layout.ts';
import {escape} from '../html/markdown.ts';
import {type Reader, readerOf} from '../html/reader.ts';
import {officialAccount, weChatIdOf} from '../weChat.ts';
import {ThirdPlatform} from '../account/index.ts';

type Request = {Params: {code: string}; Body: {follows?: string} | null};

/** Takes the place of WeChat, where people follow our official account and read what it sends them. */
export function addWeChatPages(server: FastifyInstance, {db, outbox}: Services) {
  /** WeChat knows everybody. Only people whose WeChat is bound to an account of ours are let in here. */
  const memberOf = (code: string) => {
    const weChatId = officialAccount() ? weChatIdOf(code) : undefined;
    const sql = 'SELECT 1 FROM thirdAccount WHERE platform = ? AND thirdId = ?';
    return weChatId && db.get(sql, ThirdPlatform.WECHAT, weChatId) ? weChatId : undefined;
  };
  const page = (weChatId: string | undefined, reader: Reader) => {
    const {say} = reader;
    if (!weChatId) {
      const text = say('请先在应用里绑定微信，再来关注公众号。');
      return layout({title: say('微信'), reader}, `<h1>${say('微信')}</h1><p>${text}</p>`);
    }
    const follows = db.get('SELECT 1 FROM weChatFollower WHERE weChatId = ?', weChatId);
    const notices = outbox.sent.filter(({channel, to}) => channel === 'weChat' && to === weChatId);
    const name = escape(officialAccount());
    return layout(
      {title: officialAccount(), reader, head: look},
      `<h1>${name}</h1><p>${say('公众号（演示用的页面，代替微信）')}</p>
      <p>${say(follows ? '已关注。回到应用，就能打开微信通知，发来的都在下面。' : '关注后，回到应用打开微信通知。')}</p>
      ${notices.map(({text}) => `<section>${escape(text)}</section>`).join('')}
      <form method="post">${follows ? button(0, say('取消关注')) : button(1, say('关注'), 'main')}</form>`,
    );
  };

  server.get<Request>('/weChat/:code', async (request, reply) =>
    reply.type('text/html; charset=utf-8').send(page(memberOf(request.params.code), readerOf(request))),
  );

  server.post<Request>('/weChat/:code', async (request, reply) => {
    const {params, body} = request;
    const weChatId = memberOf(params.code);
    if (weChatId && body?.follows === '1') db.run('INSERT OR IGNORE INTO weChatFollower VALUES (?)', weChatId);
    if (weChatId && body?.follows === '0') db.run('DELETE FROM weChatFollower WHERE weChatId = ?', weChatId);
    return reply.type('text/html; charset=utf-8').send(page(weChatId, readerOf(request)));
  });
}

const button = (follows: number, text: string, kind = '') =>
  `<button name="follows" value="${follows}" class="${kind}">${text}</button>`;

const look = `<style>
  button { display: block; width: 100%; height: 46px; margin-top: 24px; border: 0; border-radius: 23px; font: inherit; font-weight: 600;
    background: var(--ground); color: var(--soft) } button.main { background: #078345; color: #fff }
  section { margin: 12px 0; padding: 14px 16px; border-radius: 12px; background: var(--ground) }
</style>`;
