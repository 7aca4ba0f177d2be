import {minuteOf} from '../../ground/beijing.ts';
import {action, refuse, text, whole} from '../../ground/action.ts';
import {ageOf, digest, sexOf} from './castFields.ts';
import {saveChart} from './casting.ts';
import {chartPage, ownChart} from './chart.ts';
import type {CastChart} from './CastChart.ts';
import {PICTURES} from './chartTypes.ts';
import {record} from './pictureFields.ts';

const MOST = 6;
/** A casting method of its own, as the app numbers them. */
const BY_PICTURES = 11;
const CATEGORY = 20001;
const FLOOR_PLAN = 20007;

export const xsPaipan = {
  /** A reading of pictures is kept at once: they belong to it. */
  qigua: action(
    {
      type1: whole(CATEGORY),
      type2: whole(),
      description: text(200),
      sex: whole(3),
      age: whole(0),
      input: text(200),
      direction: text(20),
      completeTime: text(20),
    },
    ({type1, type2, description, sex, age, input: fileIds, direction, completeTime}, {db, files, userId}) => {
      const ids = fileIds.split(',').filter(Boolean);
      if (!ids.length) refuse('请先添加照片');
      if (ids.length > MOST) refuse(`最多 ${MOST} 张照片`);
      if (type2 !== FLOOR_PLAN && sexOf(sex) === 3) refuse('请选择性别');
      const chart: CastChart = {
        paiPanTypeId: PICTURES,
        chatRoomId: 0,
        castId: digest([fileIds, type2]),
        qigua: BY_PICTURES,
        input: JSON.stringify({direction, completeTime}),
        theTime: minuteOf(Date.now()),
        desc: description.trim(),
        myDescribe: '',
        type1,
        type2,
        name: '',
        sex: sexOf(sex),
        age: ageOf(age),
        profession: '',
      };
      const pid = saveChart(db, userId, chart);
      files.use(userId, fileIds, record(pid));
      return {...chartPage(db, ownChart(db, pid, userId), userId), pid};
    },
  ),
};
