const NAMES = ['初级', '初级', '中级', '高级', '特级', '资深', '首席'];

/** A master's level as the app shows it; missing for other people. */
export const levelOf = (level: number | null) =>
  level === null ? undefined : {level, levelName: `六爻${NAMES[level] ?? NAMES[0]}咨询师`};

const CIRCLE = ['初学', '熟手', '行家', '名家'];

/** How far somebody has come in the circle. Three levels bear one name, the first of them four. */
export const circleLevelOf = (level: number) => ({
  level,
  levelName: `${CIRCLE[Math.min(CIRCLE.length - 1, Math.max(0, Math.floor((level - 1) / 3)))]} ${level} 级`,
});
