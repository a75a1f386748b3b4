import { enumOf } from '../model/enumOf';

/** Kind of program that sends a request or stores a token. `NATIVE` is the phone app, `WEB` the web front end. */
export const PlatformOrigin = enumOf(['NATIVE', 'WEB', 'CORE', 'ADMIN', 'ADMIN_CLIENT']);
export type PlatformOrigin = keyof typeof PlatformOrigin;
