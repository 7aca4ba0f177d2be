// In browsers players are made of what this sets up. Modules run when they are first used: on a link that leads straight to a
// video nothing else would have called for it.
import 'expo-modules-core';

export {useVideoPlayer, VideoView} from 'expo-video';
