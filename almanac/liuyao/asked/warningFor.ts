export const SWINDLED = /诈骗|被骗(?:了|走)|骗[了走]我/;

/** What must be said whatever the chart shows: people lose money to swindlers, and friends to suspicion. */
const WARNINGS: readonly [words: RegExp, warning: string][] = [
  [SWINDLED, '被骗走的钱马上报警（110），越早越可能拦得下来'],
  [
    /(?:带|让|拉)我(?:投|炒|赚钱)|解冻费|传销|刷单|杀猪盘|骗子|(?:是不是|会不会|怕)(?:是|被)?骗|安全账户|先交[^，。]{0,6}(?:保证金|手续费|会费|解冻)|网[上恋友][^。]*(?:投资|转账|汇款|借钱)/,
    '要您先转钱的先停下，拿不准打 96110 问一问',
  ],
  [/谁(?:干|偷|拿|举报)|是不是(?:被)?[^，。？]{1,6}(?:拿|偷|干的)|不见了[^。]*家里就/, '卦认不出是谁，别凭它疑心人'],
  [/(?:是不是|有没有|会不会)[^，。？]{0,4}(?:别人|外遇|出轨|外面有人)/, '有没有第三个人，卦看不出来'],
  [/抑郁/, '情绪一直低落，先陪去看医生'],
  [/怀孕[^。]*(?:坐|飞|去|爬)|吃得消|[去坐飞爬][^。]*(?:高血压|心脏病|哮喘|糖尿病)/, '身体能不能行，先问医生'],
];

export const warningFor = (desc: string) => WARNINGS.find(([words]) => words.test(desc))?.[1];
