import {asksFor} from './asksFor.ts';
import {illnessIn} from './illnessIn.ts';
import {AWAY, LOST, LOST_PET, MEN, MESSAGES, OUT_OF_TOUCH, SAFE, WOMEN} from '../categories.ts';
import type {Asked} from './Asked.ts';
import type {Subject} from './Subject.ts';
import {about} from './about.ts';
import {chosenSubject} from './chosenSubject.ts';
import {asksOfHealth, isExpected, isMissing, patientIn, personIn} from './people.ts';
import {askingIn, gistOf} from './plainWords.ts';
import {whether} from './rules/anywhere.ts';
import {awaited, choice} from './subjects/anything.ts';
import {expected, missing} from './subjects/care.ts';
import {comes} from './subjects/others.ts';
import {faring, reached} from './subjects/outside.ts';

const ON_DUTY =
  /^(?!.*(?:都第|早该|该[回到])).*(?:[批休放请]假|探亲|部队|当兵|退伍|跑船|船上|到港|出差|外派|打工|加班|值班|培训|留学|上大学|说好[^，。]*(?:年底|过年|放假|[春暑寒五国中]))/;

/** Whether to go home is for the asker to say. */
const OWN_WAY = /^(?!.*[他她]).*(?:回不回|[要该]不[要该]回)(?:老家|娘家|家过年)/;

/** Who stays with the asker isn't missing. */
const GUEST_LEAVES = /(?:什么时候|几时|何时|哪天)[^，。]*(?:回去|搬走|才走)/;

const DEALINGS =
  /对方|客户|客服|合伙人|人工|平台|[房租]客|租房的|中介|工友|债主|欠|对账|合同|厂家|师傅|老板|[买卖]家|房东|中介|老同学|前同事|同桌|班主任|老师|导师|车主|[战网笔驴球牌]友|前任|前[男女]友|拉黑|删了/;
const ONCE_KNOWN = /多年|年没|[当前去]年|年前|搬走|老(?:邻居|同事|乡|朋友)/;

const isAcquaintance = (desc: string) =>
  (DEALINGS.test(desc) || ONCE_KNOWN.test(desc)) && !/(?<!玩)失踪|报警|出事/.test(desc);

/** Who waits for the right one has lost nobody. */
const LUCK_IN_LOVE = 5;

/** Somebody who is away, late or missing. */
export function waitedForIn(asked: Asked, isAnything: boolean): Subject | undefined {
  const {type1, type2 = 0, desc = ''} = asked;
  const isLove = type1 === MEN || type1 === WOMEN;
  const isAway = type1 === AWAY || type2 === OUT_OF_TOUCH;
  // Whoever begins with "he" says who that is nowhere.
  const person = isAway && /^[他她][说去出]/.test(desc) ? undefined : personIn(desc);
  if (type2 === OUT_OF_TOUCH && isAcquaintance(desc))
    return whether[0].test(askingIn(desc)) ? choice : {...reached, note: undefined, ...asksFor(type2, desc)};
  const mayBeLost = isAway || isLove || type1 === LOST || type1 === MESSAGES || isAnything;
  // A lover falls silent; a child or an old mother doesn't, though they may be told of.
  const isKin = (person === '子孙' || person === '父母') && !/[他她][^，。]*我/.test(askingIn(desc));
  const mayBeSilent =
    type2 === OUT_OF_TOUCH || (isLove && !isKin) || !mayBeLost || type1 === LOST || /前[任男女夫妻]/.test(desc);
  const isAwaited = isLove && type2 % 100 === LUCK_IN_LOVE && !person;
  if (!isAwaited && isMissing(mayBeLost ? desc : gistOf(desc), mayBeSilent) && (type2 !== LOST_PET || person))
    return about(missing, person);
  if (type1 === AWAY && asksOfHealth(desc)) return about(...illnessIn(asked, patientIn(desc)));
  if (type1 === AWAY && !person && OWN_WAY.test(desc)) return choice;
  if (isAway && GUEST_LEAVES.test(askingIn(desc))) return {...awaited, ...asksFor(type2, desc)};
  if (isAway && isExpected(desc)) {
    if (/来[看找陪]我/.test(desc)) return comes;
    if (type2 === SAFE) return about(faring, person);
    if (type2 === OUT_OF_TOUCH) return about(reached, person);
    // Seamen and soldiers are away for months.
    return about(
      {
        ...expected,
        // Nobody is missing who may be late for dinner, or whose leave isn't settled yet.
        ...((/^.{0,12}吃.{0,2}饭/.test(desc) || ON_DUTY.test(desc)) && {note: undefined}),
        ...asksFor(type2, desc),
        isQuick: !/年|打工|跑船|当兵|修路|工地|非洲|国外/.test(desc),
      },
      person,
    );
  }
  return isAway ? about(chosenSubject(type1, type2, desc), person) : undefined;
}
