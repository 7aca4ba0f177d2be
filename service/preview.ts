import {chartRow, readableChart} from './charts/paipan/index.ts';
import {topicPreview} from './community/forum/index.ts';
import type {Database} from './ground/database.ts';
import {escape} from './ground/html/markdown.ts';
import type {Reader} from './ground/html/reader.ts';
import {coursePreview} from './learning/courses/index.ts';
import {livePreview} from './learning/live/index.ts';
import {productPreview} from './money/shop/index.ts';

type Preview = {title: string; text: string; image: string};

/** The preview of a shared link, as far as everybody may read it who has the link. */
export function previewOf(db: Database, query: URLSearchParams, {say}: Reader): Preview | undefined {
  try {
    if (query.get('type') === '1') return ofChart(db, Number(query.get('id')), query.get('key') ?? '', say);
    if (query.get('type') === '4') return productPreview(db, Number(query.get('id')));
    if (query.get('type') === '2') return ofTopic(db, Number(query.get('id')));
    const {topicId, roomId} = JSON.parse(query.get('pageParams') ?? '{}');
    if (query.get('name') === 'topicPage') return ofTopic(db, Number(topicId));
    if (query.get('name') === 'liveRoomPlay') return livePreview(db, Number(roomId));
    if (query.get('name') === 'courseDetails') return coursePreview(db, Number(topicId));
  } catch {
    // A chart or a topic that is not everybody's to read, or a link with a fault: the app says so itself.
  }
  return undefined;
}

const ofTopic = (db: Database, id: number): Preview => ({...topicPreview(db, id), image: '/avatar/0.png'});

function ofChart(db: Database, id: number, key: string, say: Reader['say']): Preview {
  const {desc, figure, type1, type2Name} = chartRow(readableChart(db, id, undefined, key));
  const {name, changedName, lines = []} = figure ?? {};
  const hexagram = lines.reduce((sum: number, line) => sum * 2 + (line % 2), 0);
  const hexagrams = [name, changedName].flatMap(each => (each ? [say(each)] : []));
  const shown = [hexagrams.join(' → '), type1 > 0 && say(type2Name)];
  return {
    title: desc || say('请帮我看看这一卦'),
    text: shown.filter(Boolean).join(' · ') || say('Ruvazu 排盘'),
    // `/avatar/n.png` shows hexagram 37n modulo 64, and 45 undoes the 37.
    image: `/avatar/${(hexagram * 45) % 64}.png`,
  };
}

/** The first page with this preview in its head. `host` is where its picture lies. */
export function withPreview(page: string, {title, text, image}: Preview, host: string) {
  const tags = {title, description: text, image: host + image, site_name: 'Ruvazu', type: 'article'};
  const head = Object.entries(tags).map(([name, value]) => `<meta property="og:${name}" content="${escape(value)}" />`);
  return page
    .replace(/<title>.*?<\/title>/, () => `<title>${escape(title)}</title>`)
    .replace('</head>', () => `${head.join('')}</head>`);
}
