/** Two ways that it can turn out, not two to go. */
const OUTCOMES =
  /[赚涨好吉真赢红][^，。]{0,3}还是[赔亏跌坏凶假输绿]|[赔亏跌坏凶假输绿][^，。]{0,3}还是[赚涨好吉真赢红]|[被原]告/;
/** Not "他还是喜欢我". */
const TWO_WAYS = /[^，。他她我你们心都也但会]还是(?![会没很想爱忘老那]|放[不弃手心]|喜欢|在乎)[^，。]/;

/** "还是" that weighs nothing: to refuse, to stay what one is, or to ask whether somebody means it. */
const NO_CHOICE =
  /还是不|过名?还是|我的还是|年了还是|年还是(?:[老单]|一样)|是真[^，。]*还是|还是[又在]?(?:[真坑拖]|火坑|陷阱|套路|客套|敷衍|画饼|没戏|吹牛)|还是[^，。]*，[^。]*(?:吗|(?<!怎)么|(.)不\1|有没有|什么|怎么(?!说)|多[大少])/;
const AFTER_A_PAUSE = /[^吗么呢]，还是[^，。吗么会没很想喜爱老那][^，。吗]+$/;
/** Which of those that were named before. */
const WHICH =
  /(?:还是|[和跟与或、两俩二]|一[个间家所份]).*(?:[选挑用进]哪(?![天日])|哪[边个家种间](?:[更值强稳快听旺吉顺赚挣省]|比较|最?好|合适|干得|划算|来钱|吃香))/;
const WHOSE =
  /[两俩][^。]*一([个家间份])[^。]*一\1|哪([个家间份])[^。]*，一\2|听谁的|(?<!会)[选跟]谁|去哪[家个]|[选挑]一个|二选一(?![^。]*是我)/;

/** Two ways to go on, of which one isn't merely to leave it. */
export const hasTwoWays = (desc: string) =>
  (TWO_WAYS.test(desc) && !OUTCOMES.test(desc) && !NO_CHOICE.test(desc)) ||
  [AFTER_A_PAUSE, WHICH, WHOSE].some(words => words.test(desc));
