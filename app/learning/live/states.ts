/** Numbers as the service and the records of rooms have them. */
export const LiveMode = {SCREEN: 0, CAMERA: 1} as const;
export const LiveOrientation = {VERTICAL: 0, HORIZONTAL: 1} as const;
export const LiveState = {IDLE: 0, STARTED: 1, BANNED: 2} as const;
export const BanStatus = {BAN_POST: 0, KICK: 1} as const;
export const LiveStreamQualityLevel = {EXCELLENT: 0, GOOD: 1, MEDIUM: 2, BAD: 3, DIE: 4} as const;
