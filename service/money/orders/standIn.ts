import {randomBytes} from 'node:crypto';
import type {FastifyInstance} from 'fastify';
import type {Database} from '../../ground/database.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import {type Reader, readerOf} from '../../ground/html/reader.ts';
import {hearOf} from './orders.ts';
import type {Provider, Verdict} from './providers.ts';

type Row = {
  token: string;
  orderId: number;
  channel: string;
  subject: string;
  cents: number;
  state: Verdict;
  answersAt: number;
};

const LATE = 20_000;
const channels: Record<string, string> = {
  AppAlipay: '支付宝',
  AppWxpay: '微信支付',
  AppIAPPay: '应用内购买',
  AppGooglePay: 'Google Pay',
};

/**
 * Takes the place of the payment services, since no contract with them exists yet. On its page one pays, cancels or fails; it may
 * also answer late, or never. No real money moves.
 */
export function standIn(db: Database, channel: string): Provider {
  return {
    async start({orderId, subject, cents}) {
      const token = randomBytes(18).toString('base64url');
      // Payment services know an order by its number, and take money for it once.
      db.run(
        `UPDATE standInPayment SET state = 'cancelled' WHERE orderId = ? AND channel = ? AND state = 'open'`,
        orderId,
        channel,
      );
      db.insert('standInPayment', {token, orderId, channel, subject, cents});
      const money = (cents / 100).toFixed(2);
      const kit = {
        sign: 'stand-in',
        timestamp: new Date().toISOString(),
        nonceStr: token,
        timeStamp: String(Date.now()),
      };
      return {
        payUrl: `/pay/${token}`,
        app_id: 'stand-in',
        notifyURL: '/pay',
        sign_type: 'none',
        subject,
        body: subject,
        money,
        ...kit,
        appId: 'stand-in',
        partnerId: 'stand-in',
        prepayId: token,
        packageValue: 'Sign=WXPay',
      };
    },

    async ask(orderId) {
      const payments = db.all<Row>('SELECT * FROM standInPayment WHERE orderId = ? AND channel = ?', orderId, channel);
      const states = payments.map(({state, answersAt}) => (answersAt > Date.now() ? 'open' : state));
      return (['paid', 'open', 'failed'] as const).find(state => states.includes(state)) ?? 'cancelled';
    },

    async close(orderId) {
      // Closing a payment tells at once what has become of it.
      db.run(
        `UPDATE standInPayment SET answersAt = 0, state = CASE state WHEN 'open' THEN 'cancelled' ELSE state END
         WHERE orderId = ? AND channel = ?`,
        orderId,
        channel,
      );
    },
  };
}

const PRODUCT = /^coins\.(\d{1,9})$/;

/** Takes the place of the phones' stores, which have a product for each price. */
export function standInStore(db: Database, channel: string): Provider {
  return {
    async start({orderId, subject, cents}) {
      db.insert('standInPayment', {token: randomBytes(18).toString('base64url'), orderId, channel, subject, cents});
      return {productId: `coins.${cents}`};
    },
    ask: async () => 'open',
    close: async () => {},
    async saleOf(receipt) {
      const sql = `SELECT orderId, cents FROM standInPayment WHERE token = ? AND channel = ? AND state = 'paid'`;
      const sale = db.get<{orderId: number; cents: number}>(sql, receipt, channel);
      return sale && {id: receipt, ...sale};
    },
  };
}

/** What the simulated store in a browser asks when somebody buys. */
function addStoreCounter(server: FastifyInstance, db: Database) {
  server.post<{Body: {orderId?: string; productId?: string} | null}>('/pay/store', async ({body}, reply) => {
    const cents = PRODUCT.exec(body?.productId ?? '')?.[1];
    const open = db.get<{token: string}>(
      `SELECT token FROM standInPayment
       WHERE orderId = ? AND state = 'open' AND channel IN ('AppIAPPay', 'AppGooglePay')`,
      Number(body?.orderId) || 0,
    );
    if (!cents || !open) return reply.code(404).send({});
    db.run(`UPDATE standInPayment SET state = 'paid', cents = ? WHERE token = ?`, Number(cents), open.token);
    return {receipt: open.token};
  });
}

/** The page to which the app leads a buyer. */
export function addStandInPages(server: FastifyInstance, db: Database) {
  addStoreCounter(server, db);
  const find = (token: string) => db.get<Row>('SELECT * FROM standInPayment WHERE token = ?', token);
  const answers: Record<string, [state: Verdict, delay: number]> = {
    pay: ['paid', 0],
    late: ['paid', LATE],
    fail: ['failed', 0],
    cancel: ['cancelled', 0],
  };

  server.get<{Params: {token: string}}>('/pay/:token', async (request, reply) =>
    reply.type('text/html; charset=utf-8').send(page(find(request.params.token), readerOf(request))),
  );

  server.post<{Params: {token: string}; Body: {answer?: string} | null}>('/pay/:token', async (request, reply) => {
    const {params, body} = request;
    const answer = body?.answer ?? '';
    if (Object.hasOwn(answers, answer)) {
      const [state, delay] = answers[answer];
      const answersAt = Date.now() + delay;
      const sql = `UPDATE standInPayment SET state = ?, answersAt = ? WHERE token = ? AND state = 'open'`;
      if (db.run(sql, state, answersAt, params.token)) hearOf(db, find(params.token)!.orderId, answersAt);
    }
    return reply.type('text/html; charset=utf-8').send(page(find(params.token), readerOf(request)));
  });
}

const look = `<style>
  main { text-align: center } .sum { margin: 4px 0 28px; font-size: 34px; font-weight: 600; font-variant-numeric: tabular-nums }
  button { display: block; width: 100%; height: 46px; margin-top: 12px; border: 0; border-radius: 23px; font: inherit; font-weight: 600;
    background: var(--ground); color: var(--soft) }
  button.main { background: var(--accent); color: #fff } .alone .back, html:not(.alone) .end { display: none } small { display: block; margin-top: 24px; color: var(--faint); font-size: 13px }
</style>`;

/**
 * Leads back to the app, which then asks what has become of the payment. Somebody who has come by a code has nowhere to go back
 * to: the app that wants the money is on another screen.
 */
const leave = `<script>
  if (!window.ReactNativeWebView && parent === window) document.documentElement.className = 'alone';
  const app = window.ReactNativeWebView || {postMessage: text => parent.postMessage(text, '*')};
  const leave = () => app.postMessage(JSON.stringify({type: 'close'}));
</script>`;

const back = (say: Reader['say']) =>
  `<button class="main back" onclick="leave()">${say('返回')}</button><small class="end">${say('可以关闭这个页面了')}</small>`;

const results: Record<string, string> = {paid: '支付成功', failed: '支付失败', cancelled: '已取消支付'};

function page(payment: Row | undefined, reader: Reader) {
  const {say} = reader;
  const title = say(payment ? (channels[payment.channel] ?? '支付') : '没有这笔支付');
  const head = look + leave;
  if (!payment) return layout({title, reader, head}, `<h1>${title}</h1>${back(say)}`);
  const {subject, cents, state} = payment;
  const price = say(`¥${(cents / 100).toFixed(2)}`);
  const sum = `<p>${escape(say(subject))}</p><p class="sum">${price}</p>`;
  if (state !== 'open')
    return layout(
      {title, reader, head: `${head}<script>setTimeout(leave, 900)</script>`},
      `<h1>${say(results[state])}</h1>${sum}${back(say)}`,
    );
  const button = (answer: string, text: string, kind = '') =>
    `<button name="answer" value="${answer}" class="${kind}">${say(text)}</button>`;
  return layout(
    {title, reader, head},
    `<h1>${title}</h1>${sum}<form method="post">
      ${button('pay', `支付 ¥${(cents / 100).toFixed(2)}`, 'main')}${button('cancel', '取消支付')}
      ${button('fail', '模拟支付失败')}${button('late', '模拟稍后到账')}</form>
    <small>${say('这是演示用的支付页面，不会扣款。')}</small>`,
  );
}
