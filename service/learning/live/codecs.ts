import {RTCRtpCodecParameters} from 'werift';

export type Kind = 'audio' | 'video';

/** Every browser and phone speaks these two. */
export const codecs = {
  audio: [new RTCRtpCodecParameters({mimeType: 'audio/opus', clockRate: 48_000, channels: 2})],
  video: [
    new RTCRtpCodecParameters({
      mimeType: 'video/VP8',
      clockRate: 90_000,
      rtcpFeedback: [{type: 'nack'}, {type: 'nack', parameter: 'pli'}],
    }),
  ],
};
