import {refuse} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {bringPicture, type Kinds, partsOf} from '../../ground/desk/index.ts';
import {escape} from '../../ground/html/markdown.ts';
import {schedule} from '../../ground/jobs.ts';
import {DAY} from '../../ground/limits.ts';
import {type Campaign, CampaignState, type CampaignType, stateOf} from './campaign.ts';

const types: Record<string, CampaignType> = {文章: 'TOPIC', 视频: 'VIDEO'};
const deeds = [
  ['EFFECTIVE_VIEW', '每人有效阅读或播放一次'],
  ['UP', '每个赞'],
  ['COLLECT', '每次收藏'],
  ['SHARE', '每次分享'],
] as const;

const HOW =
  '名称｜文章或视频｜开始日期｜最后一天｜要求｜阅读或播放、赞、收藏、分享各得几易币，如 0.1 0.5 1 1｜图片路径（可以不写）';

const SECOND = 1000;
/** Days begin in Beijing, and the last one counts whole. */
const startOf = (day: string) => Date.parse(`${day}T00:00:00+08:00`);
const endOf = (day: string) => startOf(day) + DAY - SECOND;

/** What is paid is what the campaign's page says. */
function addCampaign(db: Database, note: string) {
  const [name = '', kind = '', from = '', until = '', rules = '', income = '', path = ''] = partsOf(note);
  if (!name || !rules || !Object.hasOwn(types, kind)) refuse(`写法：${HOW}`);
  const [startTime, endTime] = [startOf(from), endOf(until)];
  if (!(endTime > Math.max(startTime, Date.now()))) refuse('日期写成 2027-01-31，最后一天不能早于开始和今天');
  const figures = income.split(/\s+/).map(Number);
  if (figures.length !== deeds.length || !figures.every(figure => figure >= 0 && figure <= 100))
    refuse('收益写成四个数，如 0.1 0.5 1 1；没有的写 0');
  const paid = deeds.flatMap(([operationType, words], at) =>
    figures[at] ? {operationType, income: Math.round(figures[at] * 100), says: `${words}得 ${figures[at]} 易币`} : [],
  );
  const ways = paid.length ? `${paid.map(({says}) => says).join('，')}。收益每天到账一次，自己的不计。` : '';
  const paragraphs = [...rules.split('\n'), ways].filter(Boolean);
  const campaignId = db.insert('campaign', {
    name,
    type: types[kind],
    image: '',
    range: 1,
    startTime,
    endTime,
    content: paragraphs.map(text => `<p>${escape(text)}</p>`).join(''),
  });
  db.update('campaign', campaignId, {image: path ? bringPicture(db, path) : `/campaign/${campaignId}.png`});
  for (const {operationType, income: coins} of paid)
    db.insert('campaignReward', {campaignId, operationType, income: coins});
}

const states = {[CampaignState.TO_COME]: '还没开始', [CampaignState.RUNNING]: '进行中', [CampaignState.OVER]: '已结束'};

const asBefore = ({endTime}: Campaign) => (endTime > Date.now() ? `until ${dayOf(endTime)}` : 'end');

export const campaignDesk: Kinds = {
  campaigns: {
    title: '征文和视频活动',
    done: `SELECT campaign.*, count(topicId) AS topics, coalesce(sum(income), 0) AS income FROM campaign
      LEFT JOIN campaignTopic ON campaignId = campaign.id GROUP BY campaign.id ORDER BY endTime DESC`,
    makes: {add: {does: '开始一个活动', note: HOW}},
    answers: {
      until: {does: '改最后一天', note: '2099-12-31', undo: asBefore},
      picture: {does: '换图片', note: '图片路径', undo: {never: '可以再换一张'}},
      end: {
        does: '现在结束，作者已经得到的收益马上到账',
        when: ({endTime}: Campaign) => endTime > Date.now(),
        undo: asBefore,
      },
    },
    describe: ({name, type, startTime, endTime, topics, income}: Campaign & {topics: number; income: number}) => {
      const kind = Object.keys(types).find(each => types[each] === type);
      const days = `${dayOf(startTime)} 至 ${dayOf(endTime)}`;
      return `${name}，${kind}，${days}，${states[stateOf({startTime, endTime})]}，投稿 ${topics}，收益 ${income / 100} 易币`;
    },
    settle({id, startTime, endTime}: Campaign, answer, note, {db}) {
      if (answer === 'picture') return void db.update('campaign', id, {image: bringPicture(db, note)});
      if (answer === 'until') {
        if (!(endOf(note) > Math.max(startTime, Date.now()))) refuse('日期写成 2027-01-31，不能早于开始和今天');
        // What was published while it was over takes part, too.
        const isBack = endTime <= Date.now();
        return void db.update('campaign', id, {endTime: endOf(note), ...(isBack && {isOpened: 0})});
      }
      const now = Date.now();
      db.update('campaign', id, {endTime: now});
      schedule(db, 'payCampaigns', '', now);
    },
    make: (_answer, note, {db}) => addCampaign(db, note),
  },
};
