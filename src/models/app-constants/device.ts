/** What the application runs on. */
export enum PLATFORM {
  ANDROID = 1,
  IOS = 2,
  DESKTOP = 3,
}

/** The local store, and the folders on the device and in the remote storage. */
export const FOLDERS = {
  DB_NAME: 'db_vantor_uat_1.1',
  IMAGE_MAIN_DIRECTORY: 'Vantor_V2',
  IMAGE_DEFAULT_FOLDER: 'app_images',
  THUMBNAIL_DEFAULT_FOLDER: 'app_thumbnails',
  PDF_DEFAULT_FOLDER: 'general_arrangements',
  LOGGER_DEFAULT_FOLDER: 'Logger',
  REPORT_DIRECTORY: 'Report',
  VSCP_TEMPLATES_PATH: 'assets/VSCP_Templates/',
} as const;

/** Pictures that come with the application. */
export const IMAGE_PATH = {
  DEFAULT_IMG_PATH: 'assets/imgs/default.jpg',
} as const;

/** Limits of pictures. */
export const IMAGE_SIZES = {
  /** In bytes: a smaller picture serves as its own thumbnail. */
  MinImageSize: 400000,
  /** Longest side in pixels of a thumbnail. */
  thumbImageSize: 400,
  /** Longest side in pixels of a ship's general arrangement. */
  GAImageMAXSize: 3500,
  /** Longest side in pixels of a picture on which a location is marked. */
  markedImageSize: 2000,
} as const;
