import {layout} from '../../ground/html/layout.ts';
import type {Reader} from '../../ground/html/reader.ts';

const PHONE = {
  type: 0,
  title: '绑定手机号',
  label: '手机号',
  input: 'type="tel" autocomplete="tel"',
  // People paste numbers as their address book writes them.
  noise: '^\\D*(00)?86(?=\\D*1)|(?!^\\+)\\D',
  pattern: '^(1\\d{10}|\\+[1-9]\\d{6,14})$',
  wrong: '请输入正确的手机号，中国大陆以外的号码以 + 和区号开头',
  send: {path: '/publicSMS/sendCode', name: 'phoneNumber'},
  bind: {path: '/user/updatePhoneNum', name: 'phoneNum'},
};
const EMAIL = {
  type: 1,
  title: '绑定邮箱',
  label: '邮箱',
  input: 'type="email" autocomplete="email" maxlength="254"',
  noise: '\\s',
  pattern: '^\\S+@\\S+\\.\\S+$',
  wrong: '请输入正确的邮箱地址',
  send: {path: '/mail/sendCode', name: 'email'},
  bind: {path: '/loginAction/bindEmail', name: 'mail'},
};

const look = `<style>
  body { background: #fff } main { margin-top: 0; padding-top: env(safe-area-inset-top) }
  #back { display: block; width: 44px; height: 44px; margin: 0 0 12px -14px; padding: 10px; background: none; color: inherit }
  h1 + p { margin-bottom: 28px; font-size: 15px; color: var(--soft) }
  .field { display: flex; align-items: center; height: 52px; border-radius: 12px; background: var(--ground);
    border: 1px solid transparent } .field:focus-within { border-color: var(--accent); background: #fff }
  .field[hidden] { display: none } .field:has(+ :not(:empty)) { border-color: var(--red) }
  input { flex: 1; min-width: 0; height: 100%; padding: 0 16px; border: 0; outline: 0; background: none; color: inherit; font: inherit }
  button { height: 46px; border: 0; font: inherit; font-size: 15px; font-weight: 600; cursor: pointer }
  button:active { opacity: .6 }
  #send { padding: 0 16px; background: none; color: var(--accent); white-space: nowrap }
  #bind { width: 100%; margin-top: 12px; border-radius: 23px; background: var(--accent); color: #fff }
  #send:disabled { color: var(--faint); cursor: default } #bind:disabled { background: var(--ground); color: var(--faint); cursor: default }
  [role=alert] { min-height: 12px; margin: 0 16px; color: var(--red); font-size: 13px; line-height: 28px }
</style>`;

/** What the page says while it works, and what the service answers to it. */
const TOLD = [
  '{} 秒后重发',
  '获取验证码',
  '网络异常，请检查网络后再试',
  '获取验证码太频繁，请一小时后再试',
  '该手机号已被绑定',

  '请输入正确的验证码',
  '没有成功，请稍后再试',
  '请输入 6 位验证码',
  '密码错误',
  '验证码错误',
  '验证码已失效，请重新获取',

  '验证码刚刚发送过，请稍后再试',
  '今天获取验证码的次数太多，请明天再试',
  '您已经绑定过手机号',
  '该邮箱已绑定其它账号',

  '密码错误次数太多，请 15 分钟后再试，或使用验证码登录',
  '请输入手机号或邮箱',
];

/** Runs in the page. The identity that the app put into the address goes with each call, and out of the address at once. */
function script(kind: typeof PHONE | typeof EMAIL, {say}: Reader) {
  const words = Object.fromEntries([kind.wrong, ...TOLD].map(text => [text, say(text)]));
  return `<script>
  const kind = ${JSON.stringify(kind)};
  const words = ${JSON.stringify(words)};
  const said = text => words[text] || text;
  const query = new URLSearchParams(location.search);
  history.replaceState(null, '', location.pathname);
  const [account, code, password, send, bind] =
    ['account', 'code', 'password', 'send', 'bind'].map(id => document.getElementById(id));
  /** What is wrong stands under its field; what no field is to blame for, just above the button. */
  function say(text, field = code) {
    for (const input of [account, code, password]) document.getElementById(input.id + 'Problem').textContent = input === field ? said(text) : '';
  }

  // In the browser edition the app is the page around this one, perhaps on another port while it is being developed.
  const app = window.ReactNativeWebView || {postMessage: text => parent.postMessage(text, '*')};
  const tell = message => app.postMessage(JSON.stringify(message));

  document.getElementById('back').onclick = () => tell({type: 'close'});

  /** The address belongs to another account; the service wants to know first that this one is the user's. */
  const blamed = {702: account, 705: password};

  async function call(path, fields) {
    const headers = {token: query.get('t') || '', jsessionId: query.get('sid') || ''};
    const answer = await fetch(path, {method: 'POST', headers, body: new URLSearchParams(fields)}).catch(() => undefined);
    const reply = await answer?.json().catch(() => undefined);
    if (!reply) return {problem: '网络异常，请检查网络后再试'};
    if (reply.showImgCheck) return {problem: '获取验证码太频繁，请一小时后再试'};
    if (reply.alreadyBind) return {problem: '该手机号已被绑定', field: account};
    if ('codeError' in reply) return {problem: '请输入正确的验证码'};
    const refused = reply.isSucc < 0 || reply.errorCode || reply.errorMessage;
    const problem = reply.succText || reply.errorMessage || '没有成功，请稍后再试';
    return refused ? {problem, field: blamed[reply.code] || code} : {};
  }

  const principal = () => account.value.trim().replace(new RegExp(kind.noise, 'g'), '');

  function valid() {
    const ok = new RegExp(kind.pattern).test(principal());
    say(ok ? '' : kind.wrong, account);
    if (!ok) account.focus();
    return ok;
  }

  function countDown(left) {
    send.disabled = left > 0;
    send.textContent = left > 0 ? said('{} 秒后重发').replace('{}', left) : said('获取验证码');
    if (left > 0) setTimeout(countDown, 1000, left - 1);
  }

  send.onclick = async () => {
    if (!valid()) return;
    send.disabled = true;
    const {problem, field} = await call(kind.send.path, {[kind.send.name]: principal(), configType: 'WXSMSConfig'});
    say(problem || '', field);
    countDown(problem ? 0 : 59);
    if (!problem) code.focus();
  };

  document.querySelector('form').onsubmit = async event => {
    event.preventDefault();
    if (!valid()) return;
    // Some paste the whole message.
    const [digits] = code.value.match(/\\d{6}/) || [];
    if (!digits) return say('请输入 6 位验证码');
    bind.disabled = true;
    const bound = principal();
    const proof = password.value ? await call('/loginAction/proveOwner', {password: password.value}) : {};
    const {problem, field} = proof.problem
      ? {...proof, field: password}
      : await call(kind.bind.path, {[kind.bind.name]: bound, code: digits});
    bind.disabled = false;
    if (field === password) password.parentElement.hidden = false;
    if (problem) return say(problem, field);
    tell({type: 'bind', data: {principal: bound, principalType: kind.type}});
    tell({type: 'close'});
  };
</script>`;
}

/** The page on which a user binds the phone number or e-mail address that the service demands. */
export function bindingPage(query: URLSearchParams, reader: Reader) {
  const {say} = reader;
  const kind = ['0', 'PHONE'].includes(query.get('accountType') ?? '') ? PHONE : EMAIL;
  return layout(
    {title: say(kind.title), reader, themeColor: query.get('themeColor'), head: look, card: false},
    `<button id="back" aria-label="${say('返回')}"><svg viewBox="0 0 24 24" width="24" height="24" fill="none" stroke="currentColor" stroke-width="1.8"><path d="m15 18-6-6 6-6"/></svg></button>
<h1>${say(kind.title)}</h1>
<p>${say('为了账号安全，请先完成绑定')}</p>
<form novalidate>
  <div class="field"><input id="account" ${kind.input} placeholder="${say(`请输入${kind.label}`)}" aria-label="${say(kind.label)}" aria-describedby="accountProblem"></div>
  <p id="accountProblem" role="alert"></p>
  <div class="field"><input id="code" inputmode="numeric" autocomplete="one-time-code" placeholder="${say('请输入验证码')}" aria-label="${say('验证码')}" aria-describedby="codeProblem"><button id="send" type="button">${say('获取验证码')}</button></div>
  <p id="codeProblem" role="alert"></p>
  <div class="field" hidden><input id="password" type="password" autocomplete="current-password" placeholder="${say('请输入账号密码')}" aria-label="${say('密码')}" aria-describedby="passwordProblem"></div>
  <p id="passwordProblem" role="alert"></p>
  <button id="bind">${say('确认绑定')}</button>
</form>
${script(kind, reader)}`,
  );
}
