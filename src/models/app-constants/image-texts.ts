/** Where a photo comes from. */
export const ACTION_SHEET_LOC = {
  TXT_TITLE: 'Choose or take a picture',
  TXT_TAKE_PICT: 'Take a picture',
  TXT_CHOOSE_PICT: 'Choose pictures',
} as const;

/** Marking a place on a picture, and the icons of a modification. */
export const IMAGE_TEXTS = {
  ADD_IMAGE_TO_SHADE_TAG: 'Open Image To Shade/Tag new image',
  SHADE_EXISTING_IMAGE: 'Shade existing image',
  PENCIL_EDIT_HELP_TEXT: 'Create a new modification',
  TAG_SHADE_HELP_TOOLTIP: 'Shade : mark an area to be investigated\nTag : mark a specific location for sampling',
} as const;
