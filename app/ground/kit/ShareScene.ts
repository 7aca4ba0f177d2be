/** The targets for sharing. The share module compares a scene with these values. */
export const ShareScene = {
  /** The device's own list of targets. */
  SYSTEM: 'system',
  WE_CHAT: 'we_chat',
  WE_CHAT_FRIEND_CIRCLE: 'we_chat_friend_circle',
  QQ: 'qq',
  QQ_ZONE: 'qq_zone',
  COPY_LINK: 'copy_link',
  IMAGE: 'image',
  SAVE_TO_ALBUM: 'save_to_album',
} as const;

export type ShareScene = (typeof ShareScene)[keyof typeof ShareScene];
