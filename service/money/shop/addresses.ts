import {action, flag, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {reply} from './reply.ts';

const MOST = 20;
const PHONE = /^1[3-9]\d{9}$/;

type Row = {
  id: number;
  addressUserName: string;
  addressTel: string;
  province: string;
  city: string;
  /** Its district; none in cities that are one. */
  area: string;
  street: string;
  isDefault: number;
};
export type Address = Omit<Row, 'isDefault'>;

export const addressOf = (db: Database, userId: number, id: number) =>
  db.get<Row>('SELECT * FROM address WHERE id = ? AND userId = ?', id, userId);

/** On one line, as it stands on a parcel. */
export const placeOf = ({province, city, area, street}: Address) => [province, city, area, street].join('');

export const v2address = {
  list: action({}, (_, {db, userId}) =>
    reply(
      db
        .all<Row>('SELECT * FROM address WHERE userId = ? ORDER BY isDefault DESC, id DESC', userId)
        .map(({id: addressId, isDefault, ...address}) => ({...address, addressId, addressIsDefault: isDefault === 1})),
    ),
  ),

  /** Keeps a new address, or one of the user's own as it is now. */
  update: action(
    {
      addressId: whole(0),
      addressUserName: text(25),
      addressTel: text(20),
      province: text(20),
      city: text(20),
      area: text(20),
      street: text(100),
      addressIsDefault: flag(),
    },
    ({addressId, addressIsDefault, ...address}, {db, userId}) => {
      if (!address.addressUserName.trim()) refuse('请填写收货人姓名');
      if (!PHONE.test(address.addressTel)) refuse('手机号格式有误，请重新输入');
      if (!address.province || !address.city) refuse('请填写收货地址');
      if (!address.street.trim()) refuse('请填写详细的收货地址');
      const earlier = addressId ? (addressOf(db, userId, addressId) ?? refuse('没有找到这个地址')) : undefined;
      const {n} = db.get<{n: number}>('SELECT count(*) AS n FROM address WHERE userId = ?', userId)!;
      if (!earlier && n >= MOST) refuse(`最多保存 ${MOST} 个地址`);
      if (addressIsDefault) db.run('UPDATE address SET isDefault = 0 WHERE userId = ?', userId);
      // One of them always is: the first one, and the one that was.
      const kept = {...address, isDefault: addressIsDefault || n === 0 || earlier?.isDefault === 1};
      if (!earlier) return reply({addressId: db.insert('address', {...kept, userId})});
      db.update('address', addressId, kept);
      return reply({addressId});
    },
  ),

  delete: action({addressId: whole()}, ({addressId}, {db, userId}) => {
    const gone = addressOf(db, userId, addressId);
    db.run('DELETE FROM address WHERE id = ? AND userId = ?', addressId, userId);
    if (gone?.isDefault)
      db.run('UPDATE address SET isDefault = 1 WHERE id = (SELECT max(id) FROM address WHERE userId = ?)', userId);
    return reply(undefined);
  }),
};
