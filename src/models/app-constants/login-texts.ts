/** The login screen. */
export const LOGIN = {
  BTN_FORGOT_PASS: 'Forgot Password?',
  BTN_LOG: 'Log in',
} as const;
