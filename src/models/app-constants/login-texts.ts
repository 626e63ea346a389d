/** The login screen. */
export const LOGIN = {
  TIT_VANTOR: 'Welcome to Vantor IHM',
  BTN_FORGOT_PASS: 'Forgot Password?',
  LABLE_REM: 'Remember me',
  BTN_LOG: 'Log in',
  BTN_CONTACT_US: 'Contact Us',
} as const;
