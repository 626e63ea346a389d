/**
 * Patterns for `Validators.pattern`: an empty field passes all of them, any other has to match from end to end.
 */
export const GlobalValidators = {
  Allow_All_Regex: String.raw`^(?=[\x00-\x7F]+$)[^{}$]*$`,
  Allow_All_Regexy: String.raw`^(?=[\x00-\x7F]+$)[^{}$ ]*$`,
  EMAIL_REGEX: String.raw`^(([^<>()\[\]\\.,;:\s@"]+(\.[^<>()\[\]\\.,;:\s@"]+)*)|(".+"))@((\[[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}])|(([a-zA-Z\-0-9]+\.)+[a-zA-Z]{2,}))$`,
  Allow_NumbrsWithPlusSign: '[-0-9+() ]*',
  Allow_Only_Alphbts: '[a-zA-Z ]*',
} as const;
