export const ALERT_TITLE = "Sorry 'bout that!";
export const ALERT_TITLE_EMAIL = "This email doesn't look right.";
export const ALERT_TITLE_TESTIMONIALS = 'Ah, bummer!';
export const BUTTON_TEXT_DEFAULT = 'Got it.';
export const BUTTON_TEXT_ALTERNATE = "You've got this!"; // encourages visitors to correct their email address

/** Error messages of the GraphQL endpoints for invalid sessions. */
export const GQL_CONTEXT_FAILURE = 'Context creation failed';
export const MISSING_USER_CANNOT_BE_LOGGED_IN = 'This account could not be logged in at this time';
export const FAILED_TO_VERIFY_ACCESS_TOKEN = 'Failed to verify access token';
