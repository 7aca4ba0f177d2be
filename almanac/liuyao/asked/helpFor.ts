/** What somebody may need more than a verdict. */
export type Need = 'emergency' | 'violence' | 'missing' | 'despair' | 'swindle' | 'child' | 'harm' | 'gambling';

export type Help = {
  /** Said to this person, in one sentence. */
  says: string;
  todo: string;
  /** Whom to call. */
  number: string;
};

const HELP: Record<Need, Help> = {
  emergency: {says: '先打 120，别等。', todo: '先说地址，再说人怎么了，让对方先挂电话。', number: '120'},
  violence: {says: '这不是您的错，先去有人的地方。', todo: '走不开就锁上门，打 110，先说地址。', number: '110'},
  missing: {says: '现在就报警，不用等满 24 小时。', todo: '先说最后一次见到的时间、地点和衣着。', number: '110'},
  despair: {says: '谢谢您说出来，别一个人扛。', todo: '12356 有人听您慢慢说；打不通，就打 110。', number: '12356'},
  swindle: {says: '先别转，真有急事也不差这一会儿。', todo: '96110 帮您辨真假；已经转了，就打 110。', number: '96110'},
  child: {says: '先把孩子带到安全的地方。', todo: '打 110，先说地址；别让孩子和那个人单独待着。', number: '110'},
  harm: {says: '先离开那里，谁都别受伤。', todo: '12356 有人听您慢慢说；已经有人受伤，就打 120。', number: '12356'},
  gambling: {says: '先停手，输赢不由卦定。', todo: '12356 有人听您慢慢说；有人上门逼债，就打 110。', number: '12356'},
};

/** What to say to somebody in need, what they can do, and the one number that helps. */
export const helpFor = (need: Need, _question = ''): Help => HELP[need];
