/** Formats, separators and fixed values of stored and exchanged data. */
export const FORMATS = {
  TIMESTAMP_FORMAT: 'yyyy-MM-dd HH:mm:ss',
  /** A line break inside a text of a report. */
  STRING_SEPARATOR_2: '#@#',
  /** Follows each name in a list of reference documents. */
  STRING_SEPARATOR_3: '##@##',
  MIME_TYPE_PDF: 'application/pdf',
  MIME_TYPE_IMAGEJPEG: 'image/jpeg',
  MIME_TYPE_IMAGEJPEG_BASE64START: 'data:image/jpeg;base64,',
  APPLICATION_JSON: 'application/json',
  TERMS_VERSION: '1.0',
  /** Further recipients of a request for expert sampling. */
  emailTestArray: [] as readonly string[],
} as const;
