import type {ComponentType, Ref} from 'react';
import type {ImageProps} from 'react-native';

export const BROWSE_TYPE = {PICTURE: 'image', VIDEO: 'video'} as const;
export type BrowseItem = {
  url: string;
  type: (typeof BROWSE_TYPE)[keyof typeof BROWSE_TYPE];
  /** For the viewer's picture view. */
  props?: Partial<ImageProps>;
};

export type BrowseRef = {
  setImageBrowseVisible(visible: boolean): void;
  changeCurrentBrowseIndex(index: number): void;
  getImageBrowseVisible(): boolean;
};

type BrowseProps = {ref?: Ref<BrowseRef>; sources: readonly BrowseItem[]; leftText?: string; leftBtnClick?(): void};

let Viewer: ComponentType<BrowseProps> | undefined;
let Still: ComponentType<{address: string}> | undefined;

/** The media feature brings the viewer, and what a video looks like before it is played. */
export function provideImageBrowse(viewer: ComponentType<BrowseProps>, still: ComponentType<{address: string}>) {
  Viewer = viewer;
  Still = still;
}

/** The full-screen viewer of pictures and videos. */
export const ImageBrowse = (props: BrowseProps) => Viewer && <Viewer {...props} />;

/** Fills its place with a video's first picture and the mark that it can be played. */
export const VideoStill = (props: {address: string}) => Still && <Still {...props} />;
