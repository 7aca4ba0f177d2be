import {eraseRecord, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {refuse} from '../../ground/refusal.ts';
import {written} from '../../ground/shown.ts';
import {removalNamed} from './accusations.ts';

/** What people write where others read it and no page deletes it, by its name. */
const TABLES = {
  answer: 'answer',
  remark: 'remark',
  subRemark: 'subRemark',
  post: 'forumPost',
  feedback: '(SELECT unifyFb.id, userId, at FROM unifyFb JOIN chart ON chart.id = chartId)',
  reward: "(SELECT id, fromId AS userId, at FROM reward WHERE reason <> '')",
  productComment: '(SELECT saleId AS id, userId, productComment.at FROM productComment JOIN sale ON sale.id = saleId)',
};

/** By the writer's name or number, or by the number that the desk shows: "answer5". */
const writtenBy = Object.entries(TABLES).map(
  ([kind, table]) => `SELECT '${kind}' || id AS id, userId, at AS since, '${kind} ' || id AS name FROM ${table}
    WHERE (userId IN (SELECT id FROM user WHERE nickName = ?1 OR CAST(id AS TEXT) = ?1)
        OR id = iif(?1 GLOB '${kind}[0-9]*', CAST(substr(?1, ${kind.length + 1}) AS INTEGER), 0))
      AND NOT EXISTS (SELECT 1 FROM withheld WHERE name = '${kind} ' || id AND taken = '[]')`,
);

type Row = {userId: number; name: string; isErased?: number};

/** People write to us to have their own words deleted: no page of the app does that, since others have answered them. */
export const erasingDesk: Kinds = {
  written: {
    title: '用户写的内容（后面写作者的名字或编号；不写就是应本人要求删除的）',
    done: `SELECT replace(name, ' ', '') AS id, userId, name, 1 AS isErased FROM withheld WHERE taken = '[]' ORDER BY name`,
    find: `${writtenBy.join(' UNION ALL ')} ORDER BY since DESC`,
    answers: {
      erase: {
        does: '应作者本人要求删除',
        when: ({isErased}: Row) => !isErased,
        undo: {never: '内容和图片不再保留'},
      },
    },
    describe: ({userId, name}: Row, {db}) => `${whoIs(db, userId)}：${written(db, name)?.content ?? ''}`,
    settle({name}: Row, _answer, _note, context) {
      const [kind, id] = name.split(' ');
      const removal = removalNamed(kind) ?? refuse('这条内容不能删除');
      removal.remove?.(context, Number(id), '应您的要求');
      eraseRecord(context, removal, Number(id));
      context.db.afterwards(() => context.db.emptyLog());
    },
  },
};
