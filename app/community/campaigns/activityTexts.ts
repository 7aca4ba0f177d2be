import type {Tables} from '../../ground/shell/I18n.ts';

/** Campaigns and contributions. */
export const activityTexts: Tables = {
  zh_CN: {
    activity: {
      YB: '易币',
      charge: '仅限收费视频',
      free: '仅限免费视频',
      totalIncome: '累计收益',
      list: '活动列表',
      // The words for the state of the campaign.
      3: '进行中',
      2: '未开始',
      4: '已结束',
      all: '所有投稿都可参与',
      limitForum: '仅限%{forum}版块',
      duration: '活动时间：',
      empty: '当前无活动，敬请期待',
      range: {
        all: '投稿时间不限',
        inActivity: '仅限活动期间投稿',
        before: '仅限%{time}前投稿',
        after: '仅限%{time}后投稿',
        between: '仅限%{start}-%{end}投稿',
      },
      length: {min: '文章字数 ≥ %{min} 字', max: '文章字数 ≥ %{min} 字'},
      details: {
        title: '活动详情',
        info: '活动数据',
        toInfo: '数据详情',
        topics: '参与活动文章',
        videos: '参与活动视频',
        income: '累计收益',
        content: '活动规则',
      },
      video: {
        max: '仅限视频长度≤%{max}分钟',
        maxAndMin: '仅限%{max}分钟≥视频长度≥%{min}分钟',
        min: '仅限视频长度≥%{min}分钟',
        set: '仅限多视频',
        single: '仅限单视频',
      },
      tab: {inProgress: '正在进行', before: '即将开始', after: '往期活动'},
    },
  },
};
