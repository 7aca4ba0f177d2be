import {asksFor} from './asksFor.ts';
import {
  CAREER,
  CHILD,
  FORTUNE_OF_DAYS,
  FORTUNE_OF_YEARS,
  HOUSE,
  ILLNESS,
  JOBS,
  JOURNEY,
  AWAY,
  LAWSUIT,
  LOST,
  MEN,
  MESSAGES,
  MONEY,
  NAMES,
  NUMBERS,
  OTHER,
  SHARES,
  STUDY,
  WEATHER,
  WOMEN,
} from '../categories.ts';
import {personIn, PETS} from './people.ts';
import {askingIn, gistOf} from './plainWords.ts';
import type {Subject} from './Subject.ts';
import {
  away,
  bullied,
  children,
  childsHeart,
  growing,
  maybePregnant,
  petTraining,
  missing,
  ofHealth,
  pet,
  pregnancy,
  unborn,
} from './subjects/care.ts';
import {
  amount,
  anything,
  awaited,
  choice,
  firstOfTwo,
  goodDay,
  mishap,
  omen,
  outlook,
  soundPaper,
  soundPeople,
  soundThing,
  undertaking,
  worth,
} from './subjects/anything.ts';
import {fortuneIn, ofDays, ofNames, ofNumbers, ofYears, wellbeing} from './subjects/fortunes.ts';
import {
  auction,
  houseValue,
  landlord,
  letting,
  lostPapers,
  newPet,
  price,
  ofHouses,
  ofLostThings,
  placing,
  selling,
  sellingGoods,
  surroundings,
  tenants,
  unbuilt,
  vacancy,
} from './subjects/home.ts';
import {charged, ofLawsuits, settledAlone} from './subjects/law.ts';
import {
  fineDay,
  goodNews,
  match,
  ofJourneys,
  ofMessages,
  ofWeather,
  ownMatch,
  snow,
  storm,
} from './subjects/outside.ts';
import {inLove, ofMen, ofWomen} from './subjects/love.ts';
import {
  bargain,
  bid,
  bonus,
  borrowing,
  gambling,
  handover,
  debts,
  harvest,
  holdingOut,
  lending,
  luck,
  ofMoney,
  ofShares,
  owed,
  recovery,
  swindled,
} from './subjects/money.ts';
import {comes, consent, deedIn, favour, lent, others, patron, trust} from './subjects/others.ts';
import {atWork, fearedMove, firm, ofCareer, ofJobs, ofStudy, posting, staying, studies} from './subjects/work.ts';
import {hasTwoWays} from './twoWays.ts';
import {SWINDLED} from './warningFor.ts';

/** By the first level, in the order of the second; a question without a second level is taken for the first of them. */
const subjects: Record<number, readonly Subject[]> = {
  [CAREER]: ofCareer,
  [MEN]: ofMen,
  [WOMEN]: ofWomen,
  [MONEY]: ofMoney,
  [CHILD]: [pregnancy, unborn, children],
  [STUDY]: ofStudy,
  [ILLNESS]: ofHealth,
  [WEATHER]: ofWeather,
  [FORTUNE_OF_YEARS]: ofYears,
  [FORTUNE_OF_DAYS]: ofDays,
  [LAWSUIT]: ofLawsuits,
  [JOURNEY]: ofJourneys,
  [LOST]: ofLostThings,
  [JOBS]: ofJobs,
  [AWAY]: [away, missing],
  [MESSAGES]: [...ofMessages, missing],
  [HOUSE]: ofHouses,
  [NUMBERS]: ofNumbers,
  [SHARES]: ofShares,
  [NAMES]: ofNames,
  [OTHER]: [anything, choice, others, pet],
};

/** Where love depends on others than the two. */
const FAMILY_AGREES = /(?:爸|妈|父母|家里人?|长辈)[^，。]{0,6}(?:同意|反对|答应|接受)[^，。]*$/;

const SOUND =
  '刹车灵|二手[^。]*安全|(?:有没有|会不会有|有)(?:什么)?(?:毛病|问题|暗病)|品[行性]|靠谱|靠不靠谱|靠得住|(?:有没有|是不是)[^，。]{0,4}(?:大修|修过|撞过|泡水|翻新|调表|事故)|是(?:不是)?真的|正品|真[迹货]|赝品|真品|新不新鲜|质量|正宗|耐用|人品|可靠|可信|会不会(?:跑路|倒闭|关门|黄)';
/** Whether something is sound, by what it is. */
const soundOf = (what: string) => new RegExp(`^(?=.*(?:${what})).*(?:${SOUND})`, 's');

/** They fear to be punished, not to lose against somebody. */
const FEARED =
  /(?:会|怕)(?:不会)?[^，。]{0,6}(?:处分|处罚|受罚|挨罚|记过|通报|追责|查出|吊销|统筹|调剂|[滑退]档|刷下)|(?:处分|记过)[^，。]*(?:重不重|严不严)/;

/** A letter or a result that is on its way. */
const awaitedPaper: Subject = {...awaited, name: '消息', line: '父母', isOutOfHand: true};

/** Within a category, words that ask for something else than what was chosen. The first that fits is taken. */
const BY_WORDS: readonly [types: number[], words: RegExp, subject: Subject][] = [
  [
    [CAREER, MONEY, MEN, WOMEN, OTHER],
    /(?:要不要|该不该|需不需要)[^，。]{0,8}(?:告诉|挑明|坦白|摊牌|揭穿|举报|(?:跟|和|向|找)[^，。]{1,8}(?:说|讲|反映|提))/,
    choice,
  ],
  [[CAREER, HOUSE, STUDY, JOBS, OTHER, 0], /会(?:不会)?[^，。]{0,3}后悔|后悔[吗不没]/, mishap],
  [
    [CAREER, MONEY, MEN, WOMEN, JOBS],
    /(?:公司|单位|厂|工作室)[^，。还]{0,4}(?:散伙?|倒闭|垮|黄|关门|破产|撑得住|开得下去|几年)(?!了)/,
    firm,
  ],
  [[CAREER], /(?:年终奖|奖金|提成)[^，。]{0,6}(?:发|给|拿|到手|认|有)/, bonus],
  [[CAREER], /(?:补偿|赔偿|工钱|工资|加班费)[^，。]{0,6}(?:[会还]发|给|拿|到手|认账)/, owed],
  [[STUDY], /(?:约|排|报|轮)(?:得|不)?[到上][^，。考]{0,4}$/, {...undertaking, line: '父母', isQuick: true}],
  [
    [HOUSE],
    /完工|竣工|收尾|(?:装|弄|做|贴|刷|铺|盖|搞)(?:得|不)?(?:完|好(?=$|[，。了]))|赶得上|用得上|动得了工/,
    {...undertaking, line: '父母'},
  ],
  [
    [HOUSE],
    /^(?!.*(?:房|屋|住|车[位库]|公寓)).*(?:二手|买|换)[^，。]{0,8}(?:车|五菱|捷达|面包|摩托|货车|皮卡)/,
    {...undertaking, line: '父母'},
  ],
  [
    [HOUSE],
    /(?:[能会肯愿]意?|答不)(?:不[能会肯愿]意?)?[^，。]{0,3}(?:答应|同意|松口|让步|便宜|[减降]|少[一点收])[^，。]{0,6}$/,
    consent,
  ],
  [[LAWSUIT], /[肯会愿]意?(?:不[肯会愿]意?)?[^，。]{0,3}(?:赔|锯|剪|拆|让步?|退钱)|答应/, consent],
  [[JOURNEY], /^(?!.*(?:靠谱|可靠|坑人)).*(?:[坑宰骗]|购物|忽悠|晚点|误点|延误|取消)/, mishap],
  [[CHILD], /会(?:不会)?[^，。]{0,6}(?:耽误|影响|带坏|学坏)/, {...mishap, line: '子孙'}],
  [
    [MONEY],
    /(?<!涨)价[钱格]?[^，。]{0,8}(?:[高低涨跌]|上得?去)|卖得?上价|多少钱一|几块钱?一?[斤个]?$|什么价|行情/,
    price,
  ],
  [
    [MONEY, OTHER, 0],
    /(?:多少|几)(?:单|个?人|[只条桌件窝头杯份位名]|个(?!月|小时|星期|点))(?!子钱?)[^，。]{0,3}$|能?来多少/,
    amount,
  ],
  [
    [MONEY, LOST, OTHER],
    /^(?!.*(?:钱|款|账|贷|[一二两三四五六七八九十百千万几\d][百千万块元]))(?=.*(?:机|书|伞|衣|车|帐篷|工具|电钻|裙|包|鞋|锅|梯子)).*借(?:给|走|了|去)/,
    lent,
  ],
  [
    [MONEY],
    /(?:担保|作保)[^。]*(?:答应|该不该|要不要|能不能|签不签)|(?:房子?|车|场地)[^，。]{0,4}[，。]?(?:借不借|借给[他她])/,
    choice,
  ],
  [[CAREER, JOBS], /(?:手艺|水平|技术|能力)[^，。]{0,3}(?:行|好|怎|过关|靠)/, soundPeople],
  [[CAREER], /[会肯](?:不会)?(?:挽)?留我|收不收$/, consent],
  [[CAREER], /(?:惩罚|整|针对|报复|排挤|边缘化)我/, atWork],
  [[HOUSE], /([买卖租换搬签续])(?:还是)?不\1[？?]?$/, choice],
  [[OTHER], /会(?:不会)?[^，。]{0,4}(?:抢[^，。]{0,4}风头|出丑|丢[脸人]|冷场|尴尬|迟到)/, mishap],
  [[MONEY], /成交|买单/, bargain],
  [[MONEY], /要不要提前还|提前还[^，。]{0,4}(?:好|划算|合算)/, choice],
  [[CAREER], /^(?!.*[调派]).*推得?掉/, undertaking],
  [[HOUSE], /租[^。]*(?:要|讨|收|追)(?:得|不)?[到回]/, owed],
  [
    [HOUSE],
    /(?:房东|开发商|物业|中介)[^，。]*(?:管不管|修不修|赔不赔|[会肯](?:不会)?[^，。]{0,3}(?:管|修|换)|管吗|修吗)/,
    consent,
  ],
  [[JOURNEY], /(?:单子?|合同|客户)[^，。]*(?:签|谈|拿)/, bargain],
  [[JOURNEY], /票[^，。]*(?:降|便宜|涨|贵)/, price],
  [[0, OTHER, LOST, MONEY], /值不?值?钱|值多少|卖几个钱|值几个钱/, worth],
  [[0, OTHER, CAREER], /会(?:不会)?[^，。]{0,6}(?:崩|出[^，。]{0,2}(?:岔子|毛病|问题|错|乱子)|卡壳)/, mishap],
  [[STUDY, LAWSUIT, CHILD], /([送退投补去])(?:还是)?不\1[？?]?$/, choice],
  [
    [0, OTHER, MESSAGES, LAWSUIT],
    /(?:师傅|工人|快递|家政|司机|客人)[^，。]{0,10}(?:会来|来不来|到不到|准不准时|准时)|会来(?:[修送装]|$)/,
    comes,
  ],
  [[MONEY], SWINDLED, swindled],
  [[MESSAGES], /借条|签名|合同|证书|文件|印章/, soundPaper],
  [[MESSAGES], /好消息还是|是喜是忧|是好是坏|喜讯还是/, goodNews],
  [
    [MONEY, HOUSE],
    /信(?:不信)?得过|靠不靠得住|毁约|违约|靠谱[吗不]?[^，。]{0,2}[这那]?个?人|[可守]信|变卦|(?<!房东[^，。]{0,4})反悔|能信|在[他她]手[上里][^。]*安全|(?:[他她人友家方]|老板|房东|中介|公司|师傅|工人)[^，。]{0,6}(?:靠得住|靠不住|靠谱|可信|信得过)/,
    trust,
  ],
  [[MONEY], /赶得[上及]|来得及/, undertaking],
  [[MONEY], /预支/, borrowing],
  [[MONEY], /^(?!.*(?:补|低保|报销|地皮)).*(?:批得|批下来|[会能]批|批不批|审批|放款)/, borrowing],
  [
    [MONEY],
    /^(?!.*(?:贷|银行|信用卡)).*(?:借不借|把钱借给|(?:该不该|要不要|能不能|能|敢|可以|肯不肯|愿不愿)借给?(?:[他她]|人|朋友)|借给?[他她](?:吗|不|么|好吗|行吗)?$)/,
    lending,
  ],
  [[MONEY], /^(?!.*(?:贷|跑)).*[替给帮][^，。]{1,6}(?:担保|作保)/, trust],
  [
    [MONEY],
    /^(?!.*[债贷欠]).*(?:[撑熬扛](?:得|不)?(?:住|下去|过)|[撑熬扛]不[撑熬扛]得|缓(?:得|不)?过[来去]|活得?下去)/,
    holdingOut,
  ],
  [[CAREER, 0, OTHER], /贵人/, patron],
  [[CAREER], /(?:平安|安稳|太平)[^，。]{0,4}[混熬过]/, undertaking],
  [[0, OTHER], /([修买换扔留卖搬退])不\1[？?]?$/, choice],
  [[MONEY], /借[^，。钱款]{0,5}(?:书|伞|衣服|工具|东西|相机)[^。]*还/, favour],
  [[MEN, WOMEN], /(?:父母|家长|爸妈)[^，。]{0,4}见面[^。]*(?:顺|愉快|谈得|好[吗不])/, others],
  [[JOURNEY], /签[^。]*抽签|抽签[^。]*签/, {...ofJourneys[2], answers: luck.answers}],
  [
    [STUDY],
    /^(?!.*(?:面试|口试|上课)[^。]*抽签).*(?:摇号|摇[得不能]?[上中]|抽签|派位)/,
    {...ofStudy[1], answers: luck.answers},
  ],
  [[HOUSE], /排队|排得?到|轮候/, {...awaited, line: '父母'}],
  [[HOUSE], /法拍|拍卖|拍(?:得|不)?[到下]/, auction],
  [[LAWSUIT], /律师[^，。]*(?:尽[心力]|负责|靠谱|靠得住|可靠|行不行)|证人[^，。]*(?:变卦|翻供|反水)/, trust],
  [[LAWSUIT], /^(?!.*(?:赢|戏|胜)).*证人[^，。]*[会肯能来]/, favour],
  [[LAWSUIT, CAREER, STUDY], FEARED, mishap],
  [[LAWSUIT], /私了|追尾|[剐刮]蹭/, settledAlone],
  [
    [CAREER],
    /(?:会|怕|是不是要)[^，。]{0,8}(?:把我|将我|让我|被)[^，。]{0,6}(?:调[到去走离]|弄[到去]|派[到去]|发配|下放)|推得?掉|推[得不]了/,
    fearedMove,
  ],
  [[CAREER], /薪[^。]*(?:答应|同意|[肯会给]批|肯)/, consent],
  [
    [CAREER],
    /(?:完成|达到|冲到)[^，。]{0,4}(?:业绩|指标|任务|目标)|差[^，。]{1,4}[单台万](?:$|[，。])|(?:kpi|业绩|指标|任务|目标|项目|工程|工期|进度)[^，。]*(?:完得?不?成|达标|达成|达得?到|按[期时]|准时|[能会][^，。]{0,4}上线|上得了线|完工|交付|验收)/i,
    {...undertaking, line: '官鬼'},
  ],
  [
    [CAREER],
    /(?:派|调|[要让叫]我(?:去|带|接|管))[^。]*(?:答不?答?应|接不接|去了?[^，。]{0,4}[好行]|去处|去不去|去还是不去|(?:该不该|要不要|值不值得|适不适合)(?:接受|过?去)|是好是坏)/,
    posting,
  ],
  [[MONEY], /留得?住[他她人]/, consent],
  [
    [MONEY, HOUSE, MEN, WOMEN],
    /[选挑定][^，。]{0,3}哪[天日]|(?:几号|哪[天日]|什么日子)[^，。]{0,4}(?:开[业张]|挂牌|签约|搬|入住)|[择吉]吉?[^。]*何日|[几哪]个?月[^，。]*合适/,
    goodDay,
  ],
  [[FORTUNE_OF_DAYS], /(?:哪[天日]|几号)[^，。]*(?:好|幸运)/, goodDay],
  [[MONEY], /费[^。]*能降|砍价|(?<!老)压价|便宜点/, consent],
  [[MONEY, HOUSE, OTHER], /[宰坑骗]我(?:$|[吗呢啊的吧，])|忽悠/, soundPeople],
  [[HOUSE], /财位|招财|旺财/, fortuneIn.money],
  [[CAREER, 0, OTHER], /(?:答应|承诺|许诺|许了|留)[^，。]{0,8}(?:位[子置]|职位|主管|经理|组长|店长|名额)/, ofCareer[1]],
  [
    [MONEY],
    /^(?!.*(?:[他她](?!们)[^，。]{0,5}还|不还|能贷|贷[到得])).*(?:[能会得]还掉|债主|展期|花呗|借呗|按揭|月供|断供|(?<!打了?)白条|欠(?:了?人家|别人|亲戚)|信用卡|卡债|网贷|催收|逾期|分期|还[得不]?清|还得?[上完起]|债务协商|负债|上岸|窟窿|无债|来要账|要账的|欠(?!我|[^，。]{0,6}(?:工钱|工资|货款|薪|款))[^，。]*(?:还|债))/,
    debts,
  ],
  [[HOUSE], /租(?:得|不)?出去/, letting],
  [
    [HOUSE],
    /(?:卖|买|租|搬|换)得(?:对|值)|(?:该不该|要不要|值不值得)(?:把[^，。]{0,6})?(?:[卖换搬迁拆改]|[重翻]?修)|卖给(?!我)[^，。]*(?:划算|值|亏|合适|好不好)/,
    choice,
  ],
  [[HOUSE], /[房租]客|赁主|租给(?!我)|租户/, tenants],
  [[HOUSE], /[给会能肯]批|批[不准]|准不准|让不让|物业[^，。]*(?:同意|答应|给)|说服|[劝说]得?动|会赔|肯赔/, consent],
  [[HOUSE], /房价|升值|保值|回得?了?本|会[涨跌](?!租)|站岗|套牢|[高山]顶|高位/, houseValue],
  [[MONEY], /年终奖(?![^，。]*[拖欠扣买还])|奖金[^，。]*(?:多少|几)/, bonus],
  [
    [HOUSE, MONEY],
    /押金(?!加|.*守得住)|退款|退钱|[退拿要]得?回来|拖欠|欠薪|报销|扣了(?!.*亏)|奖金|年终奖|补偿|拆迁(?!.*新址)|赔款|(?<!涨)(?:工资(?!当天|单|卡|.*盘得?下)|工钱|货款|尾款|工程款)(?!.*涨)/,
    owed,
  ],
  [
    [HOUSE],
    /^(?!.*(?:买|找得到)).*房东[^，。]*(?:涨|赶|收[回房]|卖|反悔|毁约|续|免|减|肯|同意|答应|商量|人好|怎么?样|修)|[涨加]房?租|房租[^，。]*(?:缓|宽限)|愿不愿[^，。]{0,4}租给我|赶我[走出]|不让我租|租约[^，。]*算数|让我[^，。]{0,5}搬/,
    landlord,
  ],
  [
    [HOUSE],
    /^(?!.*(?:[买卖]|重做|装修)).*(?:退租|搬走|住(?:得|不)(?:住|下去|长|惯)|(?:搬|住)[^，。]{0,5}(?:以后|之后|后)[^，。选]{0,6}(?:顺|好|安)|漏水|蟑螂)/,
    ofHouses[0],
  ],
  [
    [HOUSE],
    /转让|开价|会?有人出(?!租)|卖给(?!我)|买(?:主|家(?!具|电))|挂[了中][^，。]*没[^，。]*[看问]|没人要|变现|(?<!预)售屋|(?<!买房[^，。]{0,4})接盘|出让|带人[^，。]{0,3}看房/,
    selling,
  ],
  [[HOUSE, MONEY], /相处|[处合]得?[好来]|[闹吵]矛盾|会不会吵|闹[掰翻崩]|老进我/, others],
  [[HOUSE], /找得?[到着]|[碰遇]得?[上到]|有没有[^，。]{0,4}房/, vacancy],
  [[HOUSE], /^(?!.*出手).*(?:谈[^，。]{0,4}价|[砍压降让]价(?!卖))/, consent],
  [
    [JOBS],
    /^(?!.*(?:就业|上班|找得|值得|单位|托付|[待呆干]得|靠谱|合适|有戏|有希望|录[用取上]|能去[吗不]|要不?要?我[吗不]?$)).*(?:叫我|通知|消息|回音|电话)/,
    ofMessages[0],
  ],
  [[HOUSE], /期房|烂尾|交房|停工|开发商|房产证[^，。]*拿/, unbuilt],
  [[MONEY], /收成|产量|庄稼/, harvest],
  [[FORTUNE_OF_YEARS, FORTUNE_OF_DAYS], /(?<!不[是看]{1,2})(?:财运|赚钱|偏财)(?!桃花|感情)/, fortuneIn.money],
  [[FORTUNE_OF_YEARS, FORTUNE_OF_DAYS], /^(?!.*(?:婚姻|感情)).*(?:事业|工作(?:运|顺|怎))/s, fortuneIn.work],
  [
    [MONEY],
    /^(?!.*(?:划算|被坑|值不值)).*(?:签(?:下|单|约)|签不签$|[大订]单(?![^，。]*(?:爆|掉|多|少|增))|这一?单|谈得?(?:下来|拢|成|进去))/,
    bargain,
  ],
  [[MONEY], /[竞中投招]标|标[^，。]{0,4}中/, bid],
  [[MONEY], /卖(?:得|不)?(?:出去|掉|动|完|光)|脱手|出手|清仓|有人买/, sellingGoods],
  [
    [MONEY],
    /^(?!.*(?:接手|接不接|盘[得不]?下|接过来|转让费[^。]*(?:降|便宜|砍)|(?:转让|出租(?!屋)|空着)[^。]*[卖开做])).*(?:转让|顶让|[转盘]得?出去)/s,
    handover,
  ],
  [[HOUSE], /租(?:得|不)?出去|有人来?租|挂出去|出租(?!屋)|招租/, letting],
  [[HOUSE], /(?:[他她]|[房屋业]主|房东|卖家|人家)[^，。]{0,4}[会肯](?:卖|出手)/, consent],
  [[HOUSE], /买我的?(?:那套)?房|^(?!.*(?:买(?!家)|装修|急卖)).*(?:卖(?!家|的|主)|出手|脱手)/s, selling],
  [[0, OTHER], /正品|真货|高仿|假货/, soundThing],
  [
    [MONEY, SHARES, FORTUNE_OF_DAYS, 0, OTHER, JOURNEY],
    /抽奖|摸奖|对奖|兑奖|抽[得不]?到(?!.*签)|摇[号到]|中签(?!了)|抢[^，。]{0,5}(?:票|到(?!名额|的)|上)|票[^，。]{0,6}抢|候补/,
    luck,
  ],
  [[SHARES], /回本|解套|翻本/, recovery],
  [
    [MONEY, FORTUNE_OF_DAYS, 0, OTHER],
    /彩票|[体福]彩|刮刮|双色球|乐透|大奖|中奖|打小牌|摸[两几]圈|手气|刮奖|斗地主|澳门|输光|(?<!对)赌(?!气|[^，。]{0,4}[戒做])|打牌|麻将(?!馆|的)|博彩/,
    gambling,
  ],
  [
    [MONEY],
    /^(?!.*(?:不还|能还|要回|讨|欠|[拿借]了[^。]*周转|[给替][^，。]{0,4}担保|跑路)).*(?:贷款|贷[^，。]{0,4}[万千]|过审|流水(?=不|够)|征信|额度|贷[^。]*批|[借贷]得?到|借高利贷|周转|[跟向找问和](?!我借)[^，。]{1,8}借|[会肯][^，。]{0,4}借[^，。]{0,3}给?我)/s,
    borrowing,
  ],
  [[LOST], new RegExp(`^(?!.*(?:叼|拖走)).*(?:${PETS}|[驴牛羊马猪鸡鸭鹅鸽](?![皮毛奶肉年上路桶仔]))`), ofLostThings[2]],
  // What was lost first is what they look for: a purse with an identity card in it is a purse.
  [
    [LOST],
    /^(?:(?!包|手机|钥匙|戒指|项链|现金|钱).)*?(?:车(?!票|钥匙|站|上|里|间|主|把|筐)|证(?!据)|户口|护照|驾照|合同|文件|档案|病历|书(?!包)|卡(?![在住车]))/s,
    lostPapers,
  ],
  [[LAWSUIT], /钱[^，。]*(?:到手|到账|拿)|执行[^，。]*(?:钱|款|到)/, owed],
  [[LAWSUIT, STUDY, JOBS], /诈(?!骗)|诚意|[能可]信|信不|信得过|算数|反悔/, trust],
  [
    [LAWSUIT],
    /[没无]罪|拘留|批捕|坐牢|牢狱|收押|交保|脱罪|关(?:多久|几)|(?<!改)判[不得]|判(?:几|多|刑|缓)|缓刑|取保|看守所|被抓|放出来/,
    charged,
  ],
  [[0, OTHER], /官司[^，。]*[赢输]/, ofLawsuits[0]],
  [[0, OTHER], /(?:我(?!们?队|们?支持|买|押)|下棋|打球|单挑)[^。队]{0,8}赢(?!我)/, ownMatch],
  [
    [0, OTHER],
    /谁(?:会|能)?赢|夺冠|[会能](?:不[会能])?赢|赢[得的]?[了下]?[吗不么]$|(?:比赛|球赛|决赛|队)[^。]*赢|赢[^。]*(?:比赛|球赛|决赛|队)/,
    match,
  ],
  [[OTHER], /(?:比赛|名次|评选)[^。]*[吗不没]$/, {...undertaking, line: '官鬼'}],
  [[JOURNEY], /(?:民宿|酒店|旅馆|旅行社|导游)[^。]*(?:靠谱|靠不靠|坑人|可靠|干净)/, soundThing],
  [[0, OTHER], /会不会同意|[会肯]同意/, consent],
  [[OTHER], /答不答应/, consent],
  [[0, MONEY, OTHER], /^(?!.*梦).*(?:前兆|挡灾|招(?:霉运|灾)|对主人|预兆|兆头|有没有说法|什么说法)/, omen],
  [
    [OTHER],
    new RegExp(
      `养[条只][^，。]{0,4}鱼|带(?:它|牠)回家|领养[^，。]{0,4}${PETS}|(?:想|要不要|能不能|可以)[^，。]{0,3}(?:养|买|接)[^，。]{0,4}${PETS}|(?:买|领养|抱|养)[一这那]?[只条个][^，。]{0,3}${PETS}|${PETS}[^，。]{0,3}找[^，。]{0,3}伴`,
    ),
    newPet,
  ],
  [[OTHER], new RegExp(`^(?=.*${PETS}).*(?:托运|晕车|[坐乘](?:车|飞机|火车|高铁))`), {...ofJourneys[0], line: '子孙'}],
  [[0, OTHER], soundOf('工作|单位|岗位'), ofJobs[2]],
  [[0, OTHER], soundOf('合同|协议|证书|文件|车|(?<!健身)房'), soundPaper],
  [[0, OTHER], soundOf('[买淘]的|买了'), soundThing],
  [[0, OTHER], soundOf('店|健身房|机构|公司|中介|师[傅父]|教练|平台|人|友|他|她'), soundPeople],
  [[0, OTHER], soundOf(''), soundThing],
  [
    [STUDY],
    /^(?!.*升[上本]).*(?:退学|学籍|开除|挂科太?多|挂了[几多两三四五六](?!次)|延毕|毕(?:得|不)?了?业[吗不么没]|继续[念读]|坚持到毕业|适不适应|适应得|[念读学](?:得|不)?(?:出来|出去|下去|下来)|[念读学][得不]完)/,
    studies,
  ],
  [[STUDY], /^(?!.*考研|.*[公国省]考).*(?:(?:及格|过线|不挂科)[^，。]{0,3}$|答辩|会(?:不会)?挂|挂不挂)/, ofStudy[3]],
  [
    [STUDY, JOBS],
    /(?:offer|通知书?|结果|成绩|分数?)[^，。]{0,3}(?:什么时候|啥时候?|几时|何时|哪天|多久)[^，。]{0,4}(?:[来到出发]|下来)[^，。]{0,2}$/i,
    awaitedPaper,
  ],
  [
    [STUDY],
    /^(?!.*[能会][^，。]{0,8}[考上录过][^，。]*[吗不么没]$).*(?:合适|合不合|值不值|该不该|有(?:没有|没)?必要|(?<!考得)好不好(?![考过])|要不要(?![他她我])|([读念学])不\1(?!得))/,
    choice,
  ],
  [[0, OTHER], new RegExp(`^(?!.*${PETS}).*(?:最近|近来|近况|过得|现在)[^。]*(?:好不好|好吗|怎么?样|如何)`), wellbeing],
  [[0, OTHER], /[噩做]梦|梦[见到]|眼皮|心神不宁|有[^，。]{0,4}事(?:要|会)?发生|预兆/, wellbeing],
  [[CAREER], /续(?:签|约|聘|合同|不续)|[跟和给]我续|裁|转正(?!了)|留用|开除|辞退|优化|保得?住|留得[下住]/, staying],
  [[WEATHER], /^(?!.*(?:停|晴|走)).*台风/, storm],
  [[WEATHER], /[雨雪][^，。]{0,4}停(?!电|课|工|车)/, ofWeather[1]],
  [[WEATHER], /^(?!.*(?:停|晴)).*雪/, snow],
  [[WEATHER], /天气|流星|看得[到见]/, fineDay],
  [[CAREER], /病退|内退|退休[^，。]*批|批[^，。]*退休/, {...undertaking, line: '父母'}],
  [[NAMES], /[肯会]签|肯不肯|(?<!我|我同不)同意|答应|说服/, consent],
  [
    [NAMES],
    /^(?!.*(?:好不好|好吗|吉|旺)).*(?:批[吗不准]|[不肯]给改|注册|通过|过审|核准|办[得能]?成|办妥|办(?:得)?下来)/,
    {...undertaking, line: '父母'},
  ],
  [[MEN, WOMEN], FAMILY_AGREES, consent],
  [
    [MEN, WOMEN],
    /^[他她](?:爸|妈|父母|家里?人?)[^，。]{0,6}(?:喜欢|看得?上|满意|嫌)[^，。]*$/,
    {...others, line: '父母', isOfOther: true},
  ],
  [
    [OTHER],
    new RegExp(
      `^(?=.*${PETS})(?!.*(?:蔫|吐|病|拉稀|不吃|瘸|没精神)).*(?:乖|听话|适应|习惯|和平|相处|共处|学会|学得会|打架|拆家|咬|改|绝育|洗澡|剪毛|美容)`,
      's',
    ),
    petTraining,
  ],
  [
    [CHILD],
    /^(?!.*(?:做母亲|怀)).*(?:心里[^，。]*我|认不?认我|叫我?[爸妈]|亲不亲|接受我|孝[不顺]|怪我|恨我|不理我|原谅我|[亲贴走]近[我他她]|[跟和]我(?:处得)?(?:亲|好|生分|没话)|处得[亲来好])/,
    childsHeart,
  ],
  [[CHILD], /领养|收养/, {...undertaking, line: '子孙'}],
  [[CHILD], /欺负|霸凌|孤立|挨打|被[^，。]{0,14}打/, bullied],
];

/** Whatever it is, they want it to succeed. */
const HOPES =
  /^(?!.*(?:出事|影响|倒闭|分手|离婚|[逃躲]|坏|毛病)).*(?:能不能|能否|能[^，。]{1,10}[吗不么嘛没](?:$|[，。？?])|[^，。过]得(?:[活了成到上来完动起住过会懂好回]|下[去来]?)[吗不么没]|过得[了去][吗不么没]|会(?:不会)?(?:大?火|红|被?选[上中])|通过[吗不没]|得到?[^，。得]{0,3}奖|会(?:不会)?(?:登|发表)|管用|行不行|成不成|顺不顺|顺利吗|有戏|会成功)/;

/** What others do has its day; what they think of the asker hasn't. */
const HAPPENS = /^(?:对方|孩子)?(?:[会能]|离得|谈得|气已)/;

/** The subject of a category, or of what else the question's words ask for within it. */
export function chosenSubject(type1: number, type2: number, desc: string): Subject {
  const subject = subjectWithin(type1, type2, desc);
  // Who asks when a state will change doesn't ask for the state. What others do is told as something that happens.
  const isEvent =
    !subject.isState ||
    subject.answers === firstOfTwo.answers ||
    (subject.isAttitude && HAPPENS.test(subject.answers[0])) ||
    subject.isChance ||
    subject.isSoughtFor ||
    subject.care;
  return isEvent || asksFor(type2, desc).asks !== 'when' ? subject : {...subject, answers: awaited.answers};
}

function subjectWithin(type1: number, type2: number, desc: string): Subject {
  const gist = gistOf(desc);
  // What was lost, or dreamt of, is named before all the rest.
  const named = type1 === LOST || DREAM.test(desc) ? desc : gist;
  // Whether to sell a house or to let it isn't asked by who only wants it sold.
  if (type1 === HOUSE && hasTwoWays(gist)) return {...firstOfTwo, line: '父母', name: '房屋'};
  const byWords = BY_WORDS.find(([types, words]) => types.includes(type1) && words.test(named));
  if (byWords) return byWords[2];
  const known = subjects[type1] ?? [anything];
  const place = type2 > type1 * 100 ? type2 - type1 * 100 - 1 : 0;
  const subject = known[place] ?? known[0];
  if (subject === pregnancy && IS_PREGNANT.test(gist) && !HOPES_FOR_CHILD.test(askingIn(desc))) return maybePregnant;
  if ([choice, ...ofNames, ...ofNumbers].includes(subject) && hasTwoWays(desc)) return firstOfTwo;
  if (subject === ofHouses[0] && BUILT_NEARBY.test(desc)) return surroundings;
  if (subject === ofHouses[0] && PLACED.test(gist)) return placing;
  // A market that rises speaks for keeping, not for the sale that is named first.
  if (type1 === SHARES && SELLS_FIRST.test(gist)) return subject;
  // Whether to go or to stay is one question.
  if ((subject.isDealing || [HOUSE, STUDY, SHARES].includes(type1)) && subject !== ofCareer[3] && hasTwoWays(gist))
    return {...firstOfTwo, line: subject.line, name: subject.name, ...(type1 === SHARES && {note: subject.note})};
  if (type1 === MEN || type1 === WOMEN) return inLove(subject, desc);
  const asking = askingIn(desc);
  if ((subject === others || subject === atWork) && /站[哪那谁]|站队/.test(asking)) return firstOfTwo;
  if (subject === others || subject === atWork)
    return deedIn(asking) ?? (/相处|怎么/.test(asking) ? subject : deedIn(gist)) ?? subject;
  if ((subject === anything || subject === ofHouses[3] || subject === ofJourneys[1]) && CHOOSES_DAY.test(gist))
    return goodDay;
  if (subject === anything && !WEARY.test(desc) && asksFor(0, desc).asks === 'when') return awaited;
  if (subject === children) return HOPES.test(asking) || GROWS.test(asking) ? growing : subject;
  if (subject !== anything) return subject;
  if (MISHAPS.test(asking)) return mishap;
  if (OMENS.test(gist)) return omen;
  if (HOPES.test(asking)) return {...undertaking, line: LINES.find(([words]) => words.test(desc))?.[1] ?? '世'};
  return QUESTION.test(asking) && !personIn(desc) && !/[我他她]|(?<!机器)人/.test(desc) ? outlook : anything;
}

/** A bed to the west, a mirror by the door. */
const SELLS_FIRST = /(?:卖|抛|割|赎|清仓|止损|减仓|平仓|落袋|[出走]掉?)[^，。]{0,6}还是|甲还是乙卖/;
const BUILT_NEARBY = /(?:对面|旁边|隔壁|附近|楼下|门口|门前)[^，。]{0,4}(?:[开建修盖]|有[个家座])/;
const PLACED =
  /[摆放栽种砍拆挪]|挂(?!科)|朝[东南西北]|正?对着?|靠墙|犯冲|犯忌|镜|鱼缸|神[位像]|床[头底]|灶|风水[^，。]*[坏破]/;

/** Only a test can tell what is so already. */
const IS_PREGNANT =
  /着床[了没]|干呕|验孕|迟了|会不会有了|[一两二]条?杠|[一两]条线|是(?:不是)?(?:有|怀|中)[了上]|有了[吗没]|到底有没有|怀没怀|可能有了|月经又?来|白板|真有了/;

/** Months of tests that showed nothing are told by those who still hope. */
const HOPES_FOR_CHILD = /能(?:不能)?怀|(?:何时|什么时候|几时|哪[年月])[^，。]*怀|[明后]年|下个?月/;

/** "Soon" is no answer to who may long for an end. */
const WEARY = /结束|[个到尽]头|解脱|熬|忍|放过/;
const GROWS =
  /会(?:不会)?(?:和好|适应|习惯|好起来|合群|孝顺|[变改]好|懂事|听话)|走(?:上)?正|回心转意|改好|出息|自理|收心/;
const QUESTION = /[吗呢么嘛没不]$|(.)不\1|有没有|怎么?样|如何/;
const CHOOSES_DAY =
  /[定选挑择][^，。]{0,4}(?:哪[天日]|日子|几号|[吉佳]日)|择日|吉日|哪[天日]好|什么日子好|[何哪][天日]为佳/;

const OMENS =
  /兆|签王|[灵应]验|(?<!刹车)灵不灵|想说什么|[圣笑]杯|(?<!之事，)吉(?:还是|是)?凶|凶[耶乎]?吉|主[何什]|何故|报应|什么意思|说法|讲究|暗示|预示|怎么回事|究竟|啥意思|(?:什么|啥)(?:讲法|名堂|预兆)|到底是(?:什么|啥)|是啥情况|见鬼|撞邪|被鬼|晦气|冲撞|显灵|不干净|眼皮/;

const DREAM = /梦[见到]|做了?个?[^，。]{0,4}梦/;

/** Nothing that could hurt anybody. */
const MISHAPS =
  /会(?:不会)?[^，。]{0,8}(?:笑话|掉链子|影响|尴尬|后悔|跳票|反弹|忘|腿抖|坏掉|坏了|褪色|调包|堵|白[跑忙费]|扑空|翻车|出丑|社死|丢[脸人]|冷场|踩雷|露馅|败露|被发现|穿帮|迟到|挂掉|过期|发霉)/;

/** What an undertaking turns on, where it isn't the asker alone. */
const LINES: readonly [RegExp, Subject['line']][] = [
  [/论文|发表|稿|手续|户口|申请|批|合同|公证|房/, '父母'],
  [/比赛|前[三五十]|冠军|[竞中投招]标|选[得上中]|当上|当得上|评上|评得上|职称|名次|获奖/, '官鬼'],
  [/钱|款|货|卖|工资|[买订]的|[拍抢](?:得|不)?[到下]/, '妻财'],
  [/^(?:他|她|对方)|保姆|钟点工|师傅|新来的|店员|员工/, '应'],
];
