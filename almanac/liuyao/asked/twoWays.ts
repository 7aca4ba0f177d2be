/** Two ways that it can turn out, not two to go. */
const OUTCOMES =
  /(?:赚|涨|好|吉|真|赢|红)[^，。]{0,3}还是(?:赔|亏|跌|坏|凶|假|输|绿)|(?:赔|亏|跌|坏|凶|假|输|绿)[^，。]{0,3}还是(?:赚|涨|好|吉|真|赢|红)|[被原]告/;
/** Not "他还是喜欢我". */
const TWO_WAYS = /[^，。他她我你们心都也但会]还是(?!会|没|很|想|喜欢|爱|在[乎意]|放|忘|老|那|一样|不行|不能)[^，。]/;

/** "还是" that weighs nothing: to refuse, to stay what one is, or to ask whether somebody means it. */
const NO_CHOICE =
  /还是不|过名?还是|我的还是|年了还是|年还是(?:老|单|一样)|是真[^，。]*还是|还是[又在]?(?:真|火坑|陷阱|坑|套路|拖|客套|敷衍|画饼|没戏|吹牛)|还是[^，。]*，[^。]*(?:吗|(?<!怎)么|(.)不\1|有没有|什么|怎么(?!说|选|办)|多[大少])/;
const AFTER_A_PAUSE = /[^吗么呢]，还是[^，。吗么会没很想喜爱老那][^，。吗]+$/;
/** Which of those that were named before. */
const WHICH =
  /(?:还是|[和跟与或、两俩二]|一[个间家所份]).*(?:[选挑用进]哪(?![天日])|哪[边个家种间](?:更|比较|最?好|合适|干得|值|划算|强|稳|快|听|旺|吉|顺|来钱|赚|挣|省|吃香))/;
const WHOSE = /听谁的|(?<!会)[选跟]谁|去哪[家个]|[选挑]一个|二选一(?![^。]*是我)/;

/** Two ways to go on, of which one isn't merely to leave it. */
export const hasTwoWays = (desc: string) =>
  (TWO_WAYS.test(desc) && !OUTCOMES.test(desc) && !NO_CHOICE.test(desc)) ||
  [AFTER_A_PAUSE, WHICH, WHOSE].some(words => words.test(desc));
