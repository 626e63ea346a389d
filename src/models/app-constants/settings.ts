/** Addresses that differ between installations. */
export const ADDRESSES = {
  /** The REST server's root, ending in "/". The server may name another one for the rest of a run. */
  BASE_URL: '',
  /** The bucket of uploaded photos and PDF files, ending in "/". */
  s3url: '',
  /** The root of all buckets, ending in "/". */
  OBJECT_STORAGE_URL: '',
  /** The service that knows the application's latest version. */
  MYNAVOREL_APP_UPDATE_URL: '',
  FORGOT_PASSWORD_URL: '',
  /** The ship-information portal. */
  NAVOREL_URL: '',
  /** The society's marine web site. */
  ZL_MARINE_OFFSHORE_URL: '',
  GDPR_PORTAL_URL: '',
  ZL_PROTECTION_POLICY_URL: '',
};

/** Everything that differs between installations; `assets/settings.json` fills it in before the application starts. */
export const SETTINGS = {
  ...ADDRESSES,
  /** The bucket of the maintenance notice. */
  S3_BUCKET_NAME_FOR_TICKER: '',
  /** Encrypts the credentials of a login; the server knows it too. */
  CREDENTIAL_PASSPHRASE: '',
  /** For `MYNAVOREL_APP_UPDATE_URL`. Everybody can read it here: this account may have no other rights. */
  APP_UPDATE_USER: '',
  APP_UPDATE_PASSWORD: '',
  SUPPORT_EMAIL_ADDRESS: '',
  /** What the side menu calls the sites behind `ZL_MARINE_OFFSHORE_URL` and `NAVOREL_URL`. */
  MARINE_SITE_NAME: '',
  NAVOREL_SITE_NAME: '',
  /** The application in the two stores. */
  APP_STORE_ID: '',
  ANDROID_PACKAGE_ID: '',
};
