/** The targets for sharing. The share module compares a scene with these values. */
export const ShareScene = {
  /** The device's own list of targets. */
  SYSTEM: 'system',
  WE_CHAT: 'we_chat',
  WE_CHAT_FRIEND_CIRCLE: 'we_chat_friend_circle',
  WE_CHAT_FAVORITE: 'we_chat_favorite',
  WE_CHAT_APPOINT_CONCAT: 'we_chat_appoint_concat',
  QQ: 'qq',
  QQ_ZONE: 'qq_zone',
  QQ_FAVORITE: 'qq_favorite',
  COPY_LINK: 'copy_link',
  IMAGE: 'image',
  SAVE_TO_ALBUM: 'save_to_album',
} as const;

export type ShareScene = (typeof ShareScene)[keyof typeof ShareScene];
