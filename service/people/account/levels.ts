const NAMES = ['初级', '初级', '中级', '高级', '特级', '资深', '首席'];

/** A master's level as the app shows it; missing for who is none. */
export const levelOf = (level: number | null) =>
  level === null ? undefined : {level, levelName: `六爻${NAMES[level] ?? NAMES[0]}咨询师`};
