import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';

export function seedNotices(db: Database) {
  const publish = (subject: string, content: string, days: number) =>
    db.insert('notice', {subject, content, at: Date.now() - days * DAY});
  publish(
    '欢迎来到 Ruvazu',
    '在这里起卦、断卦、问卦，都请记住三件事：\n\n一事一问，问清楚再摇卦。\n断错了也认，反馈是对解读最好的感谢。\n不问赌博、彩票和别人的隐私。',
    60,
  );
  publish(
    '元旦假期提现到账时间调整',
    '1 月 1 日至 3 日银行不办理转账，这几天申请的提现会在 1 月 4 日统一处理。充值、打赏和悬赏不受影响。',
    1,
  );
}
