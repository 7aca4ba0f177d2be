import type {Translation} from './Translation.ts';

export const english: Translation = {
  title: 'Liuyao dictionary',
  search: 'Search terms',
  none: 'This term was not found',
  chapters: {
    卦与爻: 'Hexagrams and lines',
    六亲: 'The six relations',
    六神: 'The six spirits',
    用神: 'The Useful God',
    旺衰: 'Strength',
    动与变: 'Moving and changing',
    合冲刑害: 'Combination, clash, punishment, harm',
    断卦: 'Judging',
  },
  words: {
    1: [
      'Six lines (yao)',
      'A hexagram has six lines, counted from the bottom up. Three coins are tossed six times, and each toss gives a line, the first one the lowest. The lower three lines are the inner trigram, the upper three the outer one.',
    ],
    2: [
      'Moving line',
      'A line for which all three coins showed the same side. Three plain sides are old yang, marked ○, which turns into yin; three inscribed sides are old yin, marked ×, which turns into yang. What happens in a chart begins with its moving lines, so they are looked at first.',
    ],
    3: [
      'Still line',
      'A line that doesn’t change: one plain and two inscribed sides make young yang, two plain and one inscribed young yin. A still line can’t act on a moving one, but a moving one acts on it. A strong still line that clashes with the day moves in secret, which is another matter.',
    ],
    4: [
      'Main hexagram',
      'The hexagram that the coins give. It tells how things stand now. The six relations, Self and Other, and the hidden spirits are all taken from it.',
    ],
    5: [
      'Changed hexagram',
      'What the main hexagram becomes when yin and yang of its moving lines change places. It tells where things are going. A changed line acts on the moving line that it came from and on no other; its relation still follows the palace of the main hexagram.',
    ],
    6: [
      'Self line (shi)',
      'The line that stands for whoever asks. It should be strong and supported by month, day and moving lines, and not void, broken or controlled. When you ask for yourself, look at it as well, even where another line is the Useful God.',
    ],
    7: [
      'Other line (ying)',
      'The line three places from Self. It stands for the other side, for other people, or for the place that you have in mind. When Self and Other support each other or combine, there is good will; when they clash or control each other, there is discord. If Other is void, the other side mostly isn’t in earnest.',
    ],
    8: [
      'Eight palaces',
      'The sixty-four hexagrams belong to the eight palaces Qian, Kan, Gen, Zhen, Xun, Li, Kun and Dui, with eight each, headed by the doubled trigram. The element of the palace is “I”: by comparing each line with it one finds the six relations.',
    ],
    9: [
      'Najia',
      'The way in which stems and branches are given to the lines. In Qian, for example, the inner lines are Jia‑Zi, Jia‑Yin and Jia‑Chen, the outer ones Ren‑Wu, Ren‑Shen and Ren‑Xu. Only with branches do the lines have elements that can be judged.',
    ],
    10: [
      'Wandering soul',
      'The seventh hexagram of each palace, with Self in the fourth line, such as 35 Progress. It speaks of an unsettled mind and of being away from home. Travellers move on to somewhere else; who wants to settle doesn’t stay long.',
    ],
    11: [
      'Returning soul',
      'The eighth hexagram of each palace, with Self in the third line, such as 14 Great Wealth. It speaks of coming home and of keeping what one has. Who is away mostly returns; a journey mostly doesn’t come about.',
    ],
    12: [
      'Six Clashes (hexagram)',
      'A hexagram whose inner and outer lines clash in pairs: the eight doubled trigrams, 25 Innocence and 34 Great Strength. It means parting: bad for plans, marriage and partnership, good where a quarrel or a lawsuit ought to dissolve. Old books say that a recent illness passes with a clash and that a long one calls for care; with any illness, see a doctor first.',
    ],
    13: [
      'Six Combinations (hexagram)',
      'A hexagram whose inner and outer lines combine in pairs: 12, 11, 47, 60, 22, 56, 16 and 24. It means coming together and success: welcome for marriage, partnership and money; with lawsuits and illness it means that they hold on.',
    ],
    14: [
      'Inner hexagram (hu)',
      'Lines two, three and four of the main hexagram as the lower trigram, three, four and five as the upper one. Plum Blossom readers see in it what happens on the way.',
    ],
    15: [
      'Opposite hexagram (cuo)',
      'The main hexagram with yin and yang exchanged in all six lines. It is the other face of the matter, and helps to see it as the other side does.',
    ],
    16: [
      'Reversed hexagram (zong)',
      'The main hexagram turned upside down, as if one looked at the matter from across the table. Eight hexagrams stay the same: 1, 2, 27, 28, 29, 30, 61 and 62.',
    ],
    17: [
      'Six relations',
      'The element of the palace is “I”: what supports me are Parents, what I support Offspring, what controls me Officer, what I control Wealth, and my equals Siblings. These five with “I” are called the six relations. Whichever a question belongs to becomes its Useful God.',
    ],
    18: [
      'Parents',
      'What supports me, and all that shelters me: elders and teachers, houses and vehicles, clothes, documents, contracts, news, studies. When Parents move they control Offspring, so they are unwelcome in questions about children and medicine.',
    ],
    19: [
      'Siblings',
      'My equals: brothers and sisters, friends, colleagues and rivals. When Siblings move they control Wealth, so they are unwelcome in questions about money and wives: they mean expense and competition.',
    ],
    20: [
      'Wealth',
      'What I control: a wife, money, goods, wages and things of daily use; with the weather, clear skies. When Wealth moves it controls Parents, so it is unwelcome in questions about elders and documents.',
    ],
    21: [
      'Officer (guangui)',
      'What controls me. For career and work it is the post, for a woman who asks about marriage her husband, for illness and lawsuits the illness and the trouble. Whether it is good or bad depends on the question: it isn’t an ill omen by itself.',
    ],
    22: [
      'Offspring',
      'What I support: the young, pupils, pets, medicine; also called the spirit of good fortune. When Offspring move they control Officer: welcome with illness and danger, unwelcome for a career, or when a woman asks about her husband.',
    ],
    23: [
      'Six spirits',
      'Dragon, Bird, Hook, Snake, Tiger and Turtle are given to the lines from the bottom up. The first follows the stem of the day: Jia and Yi begin with Dragon, Bing and Ding with Bird, Wu with Hook, Ji with Snake, Geng and Xin with Tiger, Ren and Gui with Turtle. They only colour the picture; good and bad still depend on the Useful God.',
    ],
    24: [
      'Green Dragon',
      'Of Wood: joy, feasts, refinement, integrity. On a strong Useful God it adds joy to joy; a hurt one it can’t save.',
    ],
    25: [
      'Red Bird',
      'Of Fire: speech, documents and news, but also quarrels. On Parents it mostly means papers or news, on Officer or Siblings arguments and disputes.',
    ],
    26: [
      'Hook (Gouchen)',
      'Of Earth: land, property, delay, entanglement. On Officer it mostly means old affairs that drag on; with travellers and dates it means that they come late.',
    ],
    27: [
      'Flying Snake',
      'Of Earth: false alarms, strange things, dreams, entanglement. On Officer it mostly means fear and doubt; if the Useful God is safe, it was only a fright.',
    ],
    28: [
      'White Tiger',
      'Of Metal: force, blood, illness, mourning, and also roads. On an Officer line that controls Self, beware of injury; on Offspring that support Self, its strength serves you.',
    ],
    29: [
      'Dark Turtle',
      'Of Water: what is hidden, theft, secret love. On Officer it mostly means thieves or intrigue, on Wealth money of doubtful origin. If it moves when something is lost, somebody probably took it.',
    ],
    30: [
      'Useful God (yongshen)',
      'The line that stands for whom or what you ask about. For money it is Wealth, for a career Officer, for papers and elders Parents, for children and medicine Offspring, for yourself Self. Finding it is the first step of every reading; then one sees what supports it and what controls it.',
    ],
    31: [
      'Supporting God (yuanshen)',
      'What supports the Useful God. If it is strong and moves, the Useful God has roots, and there is hope. If it is void, broken or held down, the Useful God won’t last.',
    ],
    32: [
      'Harming God (jishen)',
      'What controls the Useful God. If it is strong and moves, the Useful God is hurt. If it is weak, void or broken, or if the Supporting God moves as well and takes its strength, it does no harm.',
    ],
    33: [
      'Hostile God (choushen)',
      'What controls the Supporting God and supports the Harming God. It doesn’t hurt the Useful God itself, but cuts off its help and strengthens its foe. When it moves, somebody mostly gets in the way.',
    ],
    34: [
      'Hidden spirit (fushen)',
      'When the Useful God isn’t among the six lines, it is looked up in the first hexagram of the palace: the line beneath which it lies there hides it. With help from month, day or the line above it, it comes out in the end; weak, void and held down, it is as good as absent.',
    ],
    35: [
      'Covering line (feishen)',
      'The line above a hidden spirit. If it supports the spirit, that is helped; if it controls it, the spirit can hardly get out. When the covering line is void or struck, the spirit appears easily.',
    ],
    36: [
      'Body of the hexagram (guashen)',
      'The substance of the matter. With Self on a yang line one counts from Zi at the first line up to Self, on a yin line from Wu; the branch that one comes to is the body. If the chart has it, the matter has a hold; if not, it is still vague. Few use it to judge good and bad today.',
    ],
    37: [
      'Month branch (yuejian)',
      'The branch of the month in which the chart was cast, counted from its solar term. It rules for that month, can support weak lines and hold down strong ones. A line of the month’s own branch isn’t weak while the month lasts.',
    ],
    38: [
      'Day branch (richen)',
      'The branch of the day of casting, the master of the six lines. It supports, controls, clashes and combines with every line, makes strong still ones move in secret and fills what is void. Its power doesn’t depend on the month; both are read together.',
    ],
    39: [
      'Five states of strength',
      'How an element stands in a month: the month’s own element is at its peak, what the month supports is strong, what supports the month rests, what controls the month is captive, and what the month controls is dead. In spring Wood is at its peak, Fire strong, Water resting, Metal captive and Earth dead.',
    ],
    40: [
      'Void (xunkong)',
      'Ten stems and twelve branches leave two branches over in each round of ten days: these are void. Lines that are strong, moving or supported become full when the round is over; weak and controlled ones are truly void.',
    ],
    41: [
      'Month clash (yuepo)',
      'A line that clashes with the month’s branch, such as Shen in a month of Yin. Still and without help it is as good as absent. If it moves, or is supported by day or moving lines, it is broken now but of use again after the month, or on a day that combines with it or is its own.',
    ],
    42: [
      'Moving in secret (andong)',
      'A strong still line that clashes with the day. It doesn’t change, but counts as moving and acts on others, mostly without anybody’s notice.',
    ],
    43: [
      'Day clash (ripo)',
      'A weak still line that clashes with the day and can’t bear it. The same clash makes a strong line move in secret and breaks a weak one.',
    ],
    44: [
      'Birth (changsheng)',
      'The twelve stages lead each element from birth to its end. Metal is born in Si, Wood in Hai, Fire in Yin, Water and Earth in Shen. A Useful God that is born on the day is like a plant that takes root.',
    ],
    45: [
      'Peak (diwang)',
      'The strongest of the twelve stages: Metal in Yǒu, Wood in Mao, Fire in Wu, Water and Earth in Zi. A Useful God at its peak on the day is in full strength.',
    ],
    46: [
      'Tomb (muku)',
      'The stage of being stored away: Metal in Chou, Wood in Wei, Fire in Xu, Water and Earth in Chen. A line in its tomb is shut in: the sick are drowsy, travellers held up. It comes out on the day that clashes with the tomb.',
    ],
    47: [
      'End (jue)',
      'The stage at which the breath is spent: Metal in Yin, Wood in Shen, Fire in Hai, Water and Earth in Si. A Useful God at its end with no other help hardly succeeds.',
    ],
    48: [
      'Life at the end',
      'The Useful God is at its end on the day, but month or moving lines support it. Fire on a day of Hai with Wood moving is such a chart: rescue in danger, first hard, then well.',
    ],
    49: [
      'Advance (jinshen)',
      'A moving line turns into the next branch of its own element: Yin into Mao, Si into Wu, Shen into Yǒu, Hai into Zi, and Chou, Chen, Wei, Xu each into the next. It grows day by day: good for Useful and Supporting God, worse with a Harming God.',
    ],
    50: [
      'Retreat (tuishen)',
      'A moving line turns into the branch before it of its own element, such as Mao into Yin. It fades away: what is good begins and doesn’t end, what is bad goes by itself.',
    ],
    51: [
      'Supports back',
      'What a moving line turns into supports it, such as Wood that turns into Water. A Useful or Supporting God that is supported back has lasting strength: the longer it takes, the better.',
    ],
    52: [
      'Controls back',
      'What a moving line turns into controls it, such as Wood that turns into Metal. With the Useful God it means that a change spoils the matter. With a Harming God it is welcome: that has enough to do with itself.',
    ],
    53: [
      'Reversal (fanyin)',
      'The changed hexagram clashes with the main one, or a moving line turns into the branch opposite, such as Si into Hai. Things go back and forth: gone and back again, done and undone. With a strong Useful God it works out in the end, with a weak one it fails.',
    ],
    54: [
      'Repetition (fuyin)',
      'Lines move, but the branches stay the same, as when Qian turns into Zhen. One is stuck between forward and back, and sighs. Mostly it takes a day or month that clashes before anything moves.',
    ],
    55: [
      'Single moving line',
      'Only one line moves. It is mostly the key to the matter and tells its cause and timing; good and bad still depend on the Useful God.',
    ],
    56: [
      'Single still line',
      'Five lines move and one is still. The old method reads the timing from it; good and bad can’t do without the Useful God here either.',
    ],
    57: [
      'Supporting makes it forget to harm',
      'When Harming God and Supporting God both move, the first supports the second, which supports the Useful God: harm turns into help. With a Useful God of Wood and Metal and Water both moving, Metal supports Water, and Water supports Wood.',
    ],
    58: [
      'Six Combinations (branches)',
      'The pairs that combine: Zi and Chou, Yin and Hai, Mao and Xu, Chen and Yǒu, Si and Shen, Wu and Wei. A still line is lifted by it; a moving one is held until a day that clashes frees it.',
    ],
    59: [
      'Six Clashes (branches)',
      'The pairs that clash: Zi and Wu, Chou and Wei, Yin and Shen, Mao and Yǒu, Chen and Xu, Si and Hai. A clash raises what is strong, scatters what is weak, and opens what was combined.',
    ],
    60: [
      'Three Combinations',
      'Three branches that unite as one element: Shen, Zi, Chen as Water; Si, Yǒu, Chou as Metal; Yin, Wu, Xu as Fire; Hai, Mao, Wei as Wood. It is very strong: very good when it supports the Useful God, very bad when it controls it. If one branch is missing, its day or month completes it.',
    ],
    61: [
      'Three Punishments',
      'Yin, Si and Shen punish each other, so do Chou, Xu and Wei, and Zi and Mao; Chen, Wu, Yǒu and Hai punish themselves. It means damage and discord, but only counts together with control: with a strong Useful God there is nothing to fear.',
    ],
    62: [
      'Six Harms',
      'Zi and Wei, Chou and Wu, Yin and Si, Mao and Chen, Shen and Hai, Yǒu and Xu harm each other. It weighs less than clash and control, and never decides by itself.',
    ],
    63: [
      'Clash after combination',
      'A hexagram of Six Combinations turns into one of Six Clashes, or day or month strikes a combined line. First it comes about, then it falls apart: mind a change half way in marriage and partnership.',
    ],
    64: [
      'Combination after clash',
      'A hexagram of Six Clashes turns into one of Six Combinations, or day or month combines with a line that clashes. First apart, then together: a welcome sign for who hopes for a reunion.',
    ],
    65: [
      'Timing (yingqi)',
      'When it comes true. Still lines on their own day or one that clashes, moving ones on their own day or one that combines; void ones when the round is over, broken ones when they combine, those in a tomb or a union when a clash opens it. Small matters count in days, great ones in months and years.',
    ],
    66: [
      'Following the Officer into the tomb',
      'Self or the Useful God bears Officer and enters its tomb on the day or in another line. With illness, lawsuits and travel it calls for care: it is hard to get out. If Self is strong, the day that opens the tomb frees it.',
    ],
    67: [
      'Travelling Horse (yima)',
      'On days of Shen, Zi, Chen it stands in Yin; of Yin, Wu, Xu in Shen; of Si, Yǒu, Chou in Hai; of Hai, Mao, Wei in Si. It means movement and change of place: when it moves, a journey or a transfer mostly comes about.',
    ],
    68: [
      'Peach Blossom (taohua)',
      'On days of Shen, Zi, Chen it stands in Yǒu; of Yin, Wu, Xu in Mao; of Si, Yǒu, Chou in Wu; of Hai, Mao, Wei in Zi. It means affection and being liked, and may support a reading about love; good and bad depend on the Useful God.',
    ],
    69: [
      'Noble (guiren)',
      'On days of Jia and Wu it stands in Chou and Wei; of Yi and Ji in Zi and Shen; of Bing and Ding in Hai and Yǒu; of Ren and Gui in Mao and Si; of Geng and Xin in Yin and Wu. Somebody helps you on; on a strong Useful God there is help when it is needed.',
    ],
    70: [
      'Prosperity (lushen)',
      'For Jia it stands in Yin, for Yi in Mao, for Bing and Wu in Si, for Ding and Ji in Wu, for Geng in Shen, for Xin in Yǒu, for Ren in Hai, for Gui in Zi. It means salary and livelihood: on the Useful God of work or money it adds to its strength.',
    ],
  },
};
