import {slot} from '../../ground/shell/slot.ts';

type ShareData = Record<string, unknown>;

/** What web pages and links may ask of sharing. */
export const sharing = slot({
  shaer: async (_target: unknown, _data: unknown): Promise<unknown> => undefined,
  wechatImgShare: async (_picture: string, _scene: number): Promise<unknown> => undefined,
  shareWebPage: async (_data: ShareData): Promise<unknown> => undefined,
  shareImage: async (_data: ShareData): Promise<unknown> => undefined,
});

/** Scenes of a picture shared to WeChat. */
export const WXScene = {WXSceneSession: 0, WXSceneTimeline: 1} as const;
