/*
 * Names the columns of the phone's media store, along with MIME filters and the numbers that
 * choose what is queried. The tables grow by spreading: base columns go into the media columns,
 * and these into the video and file tables, so a name added further down turns up in those built
 * on it.
 */
import {twoWay} from '../../shell/twoWay.ts';

export const FILETYPE = {PDF: 'application/pdf', TXT: 'txt/*'} as const;

/**
 * `Images` is 0 and so falsy: test for undefined, as the default parameter of `FileManager.quary`
 * does.
 */
export const QuaryUri = twoWay({Images: 0, Vdieo: 1, Files: 2});

/** Most columns of a phone's media store are called like their constants. */
const named = <const Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map(name => [name, name.toLowerCase()])) as {readonly [Key in Name]: Lowercase<Key>};

export const BaseColumns = {_COUNT: '_count', _ID: '_id'} as const;

/**
 * The names written out at the end break the pattern: `named` would turn DATE_TAKEN into
 * date_taken, but the column is datetaken.
 */
export const MediaColumns = {
  ...BaseColumns,
  ...named([
    'ALBUM',
    'ALBUM_ARTIST',
    'ARTIST',
    'AUTHOR',
    'BITRATE',
    'BUCKET_DISPLAY_NAME',
    'BUCKET_ID',
    'CAPTURE_FRAMERATE',
    'CD_TRACK_NUMBER',
    'COMPILATION',
    'COMPOSER',
    'DATE_ADDED',
    'DATE_EXPIRES',
    'DATE_MODIFIED',
    'DISC_NUMBER',
    'DOCUMENT_ID',
    'DURATION',
    'GENERATION_ADDED',
    'GENERATION_MODIFIED',
    'GENRE',
    'HEIGHT',
    'INSTANCE_ID',
    'IS_DOWNLOAD',
    'IS_DRM',
    'IS_FAVORITE',
    'IS_PENDING',
    'IS_TRASHED',
    'MIME_TYPE',
    'NUM_TRACKS',
    'ORIENTATION',
    'ORIGINAL_DOCUMENT_ID',
    'OWNER_PACKAGE_NAME',
    'RELATIVE_PATH',
    'RESOLUTION',
    'TITLE',
    'VOLUME_NAME',
    'WIDTH',
    'WRITER',
    'XMP',
    'YEAR',
  ]),
  DATA: '_data',
  DATE_TAKEN: 'datetaken',
  DISPLAY_NAME: '_display_name',
  SIZE: '_size',
} as const;

const VideoColumns = {
  ...MediaColumns,
  ...named([
    'BOOKMARK',
    'CATEGORY',
    'COLOR_RANGE',
    'COLOR_STANDARD',
    'COLOR_TRANSFER',
    'DESCRIPTION',
    'LANGUAGE',
    'LATITUDE',
    'LONGITUDE',
    'MINI_THUMB_MAGIC',
    'TAGS',
  ]),
  IS_PRIVATE: 'isprivate',
} as const;

/**
 * Two kinds of entries stand here: names of columns, and the numbers that the media_type column
 * holds.
 */
export const FileColumns = {
  ...MediaColumns,
  MEDIA_TYPE: 'media_type',
  PARENT: 'parent',
  MEDIA_TYPE_NONE: 0,
  MEDIA_TYPE_IMAGE: 1,
  MEDIA_TYPE_AUDIO: 2,
  MEDIA_TYPE_VIDEO: 3,
  MEDIA_TYPE_PLAYLIST: 4,
  MEDIA_TYPE_SUBTITLE: 5,
  MEDIA_TYPE_DOCUMENT: 6,
} as const;

export const Media = {
  ...VideoColumns,
  CONTENT_TYPE: 'vnd.android.cursor.dir/video',
  DEFAULT_SORT_ORDER: 'title',
  EXTERNAL_CONTENT_URI: undefined,
  INTERNAL_CONTENT_URI: undefined,
} as const;
