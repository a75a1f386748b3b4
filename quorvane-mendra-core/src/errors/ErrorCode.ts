import { enumOf } from '../model/enumOf';

/** Named error codes of the core service. Other errors have numeric codes. */
export const ErrorCode = enumOf([
  'SIGN_IN_ERROR',
  'NON_EXISTENT_USER',
  'INVALID_ACCESS_TOKEN',
  'SOCIAL_LOGIN_NOT_SUPPORTED',
  'REQUEST_REJECTED',
  'MISC_ERROR',
  'TWILIO_INVALID_PHONE_NUMBER',
  'TWILIO_INVALID_PASSCODE_STATUS',
  'TWILIO_SEND_PASSCODE_FAILED',
  'TWILIO_MAX_SEND_ATTEMPTS_REACHED',
  'TWILIO_INCORRECT_VERIFICATION_CODE',
  'TWILIO_VERIFICATION_FAILED',
  'TWILIO_MAX_ATTEMPTS_REACHED',
  'TWILIO_LOOKUP_PHONE_NUMBER_FAILED',
  'TWILIO_BLOCKED_PHONE_NUMBER',
  'TWILIO_SERVICE_ERROR',
]);
export type ErrorCode = keyof typeof ErrorCode;

const sessionErrorCodes: unknown[] = [
  ErrorCode.INVALID_ACCESS_TOKEN,
  ErrorCode.NON_EXISTENT_USER,
  ErrorCode.REQUEST_REJECTED,
];

/** Whether an error code means that the member's session is no longer valid. */
export const endsSession = (code: unknown): boolean => sessionErrorCodes.includes(code);
