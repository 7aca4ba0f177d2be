import {PLACES} from '../../../almanac/calendar/tables/places.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import type {Reader} from '../../ground/html/reader.ts';

const BEIJING_TIME = 120;
const MINUTES_A_DEGREE = 4;

/** "+5:36", or "−1:11:10" where the sun is behind the clock by more than an hour. */
function difference(longitude: number) {
  const seconds = Math.round((longitude - BEIJING_TIME) * MINUTES_A_DEGREE * 60);
  const [hours, minutes, rest] = [3600, 60, 1].map(unit => Math.floor(Math.abs(seconds) / unit) % 60);
  const parts = hours ? [hours, String(minutes).padStart(2, '0')] : [minutes];
  return `${seconds < 0 ? '−' : '+'}${[...parts, String(rest).padStart(2, '0')].join(':')}`;
}

const rowsFor = ({language, say}: Reader) =>
  Object.entries(PLACES)
    .map(([place, [at]]) => [say(place), at] as const)
    .sort(([one], [other]) => one.localeCompare(other, language.replace('_', '-')))
    .map(([place, at]) => `<tr><td>${escape(place)}</td><td>${at.toFixed(2)}°</td><td>${difference(at)}</td></tr>`)
    .join('');

const look = `<style>
  input { width: 100%; height: 44px; margin: 8px 0 4px; padding: 0 16px; border: 0; border-radius: 22px; outline: 0;
    background: var(--ground); color: inherit; font: inherit; font-size: 15px }
  td:nth-child(n + 2), th:nth-child(n + 2) { text-align: right; font-variant-numeric: tabular-nums; padding: 10px 0 10px 12px; white-space: nowrap }
  td:first-child { white-space: normal }
  #none { display: none; padding: 24px 0; text-align: center; color: var(--soft) }
</style>`;

/** Longitudes and what a place's sun differs from Beijing time. */
export const solarTimePage = (query: URLSearchParams, reader: Reader) =>
  layout(
    {title: reader.say('全国各地经度与时差'), reader, themeColor: query.get('themeColor'), head: look},
    `<h1>${reader.say('全国各地经度与时差')}</h1>
<p>${reader.say('北京时间加上时差，就是当地的平太阳时。经度每差一度，时间相差四分钟。东边早，西边晚。')}</p>
<input type="search" placeholder="${reader.say('搜索城市')}" aria-label="${reader.say('搜索城市')}">
<table><thead><tr>${['地点', '东经', '时差（时:分:秒）'].map(head => `<th>${reader.say(head)}</th>`).join('')}</tr></thead><tbody>${rowsFor(reader)}</tbody></table>
<div id="none">${reader.say('没有找到这个地方，可以看看附近的城市')}</div>
<script>
  const rows = [...document.querySelectorAll('tbody tr')];
  document.querySelector('input').oninput = event => {
    const wanted = event.target.value.trim().toLowerCase();
    for (const row of rows) row.hidden = !row.firstChild.textContent.toLowerCase().includes(wanted);
    document.getElementById('none').style.display = rows.every(row => row.hidden) ? 'block' : 'none';
  };
</script>`,
  );
