import {join} from 'node:path';

/** What can be seen in motion. */
const videos = new Set(['coins']);

export const productVideo = (name: string) => (videos.has(name) ? join(import.meta.dirname, `${name}.mp4`) : undefined);
