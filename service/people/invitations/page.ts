import type {Database} from '../../ground/database.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import type {Reader} from '../../ground/html/reader.ts';
import {UNSOLVED, userOf} from '../../ground/account/index.ts';

/** In coins, for the inviter and the newcomer alike. */
export const REWARD = 5;

/** What the service answers when it doesn't take a number, or not yet. */
const REFUSALS = [
  '请输入正确的手机号',
  '邀请您的人已经不在了',
  '请先完成拼图',
  '请重新完成拼图',
  '拼图位置不对，请再试一次',
  '操作太频繁，请稍后再试',
];

const look = `<style>
  body { background: #fff } main { margin-top: 0; text-align: center }
  main > img { display: block; width: 88px; height: 88px; margin: 32px auto 20px; border-radius: 50% }
  h1 + p { margin-bottom: 28px; font-size: 15px; color: var(--soft) }
  input[type=tel] { width: 100%; height: 52px; padding: 0 16px; border: 1px solid transparent; border-radius: 12px; outline: 0;
    background: var(--ground); color: inherit; font: inherit } input[type=tel]:focus { border-color: var(--accent); background: #fff }
  button, .go { display: block; width: 100%; height: 46px; margin-top: 12px; border: 0; border-radius: 23px; background: var(--accent);
    color: #fff; font: inherit; font-size: 15px; font-weight: 600; line-height: 46px; text-decoration: none; cursor: pointer }
  button:active { opacity: .6 } [role=alert] { min-height: 28px; color: var(--red); font-size: 13px; line-height: 28px }
  #puzzle { position: relative; width: 269px; margin: 0 auto 12px } #puzzle img { display: block }
  #puzzle img + img { position: absolute; left: 0 } #puzzle input { width: 100%; height: 44px; accent-color: var(--accent) }
</style>`;

const script = ({say}: Reader) => `<script>
  const words = ${JSON.stringify({
    offline: say('网络异常，请检查网络后再试'),
    ...Object.fromEntries(REFUSALS.map(text => [text, say(text)])),
  })};
  const [form, problem] = [document.querySelector('form'), document.querySelector('[role=alert]')];
  const puzzle = document.getElementById('puzzle');
  const [picture, piece, slider] = puzzle.children;
  const headers = {'app-info': 'page ' + Math.random()};
  const ask = (path, fields) =>
    fetch(path, {method: 'POST', headers, body: new URLSearchParams(fields)}).then(answer => answer.json()).catch(() => undefined);
  const accept = async place => {
    const fields = {uid: new URLSearchParams(location.search).get('uid'), phoneNum: form.phone.value, ...place};
    const reply = await ask('/invitation/accept', fields);
    form.hidden = reply?.succText === '已领取';
    document.getElementById('done').hidden = !form.hidden;
    problem.textContent = words[reply?.succText] || reply?.succText || words.offline;
    puzzle.hidden = reply?.code !== ${UNSOLVED};
    if (!puzzle.hidden) await bringPuzzle();
  };
  const bringPuzzle = async () => {
    const {data} = (await ask('/VerifyImageAction/createImage', {})) ?? {};
    if (!data) return (problem.textContent = words.offline);
    picture.src = 'data:image/png;base64,' + data.srcImage;
    piece.src = 'data:image/png;base64,' + data.markImage;
    piece.style.top = data.locationY + 'px';
    slider.value = 0;
    slider.oninput();
  };
  slider.oninput = () => (piece.style.left = slider.value + 'px');
  const send = () => accept(puzzle.hidden ? {} : {locationX: slider.value});
  // Who moves it by keyboard presses the button.
  slider.onpointerup = send;
  form.onsubmit = event => {
    event.preventDefault();
    send();
  };
</script>`;

/** The page behind the code on somebody's poster. Everything in the address comes from outside. */
export function invitationPage(db: Database, query: URLSearchParams, reader: Reader) {
  const inviter = userOf(db, Number(query.get('uid')));
  if (!inviter?.userName) return undefined;
  const {nickName, avatar} = inviter;
  const say = (text: string) => escape(reader.say(text));
  // The name stays as its owner writes it.
  const title = reader.say('{}请您来看卦').replace('{}', () => nickName);
  return layout(
    {title, reader, themeColor: query.get('themeColor'), head: look, card: false},
    `<img src="${escape(/^(http|\/tem|\/static\/)/.test(avatar) ? avatar : `/images/avatar${avatar}`)}" alt="">
<h1>${escape(title)}</h1>
<p>${say(`用手机号注册，您和 TA 各得 ${REWARD} 易币`)}</p>
<form><input name="phone" type="tel" inputmode="tel" autocomplete="tel" placeholder="${say('您的手机号')}" aria-label="${say('您的手机号')}">
<div role="alert"></div><div id="puzzle" hidden><img alt=""><img alt=""><input type="range" max="229" value="0" aria-label="${say('向右拖动滑块填充拼图')}"></div>
<button>${say('领取')}</button></form>
<div id="done" hidden><p>${say('已领取。用这个手机号注册后，易币马上到账。')}</p><a class="go" href="/">${say('现在注册')}</a></div>
${script(reader)}`,
  );
}
