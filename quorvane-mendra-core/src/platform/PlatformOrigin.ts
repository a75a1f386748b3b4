import { enumOf } from '../model/enumOf';

/** Kind of host that a request or a token comes from. */
export const PlatformOrigin = enumOf(['NATIVE', 'WEB', 'CORE', 'ADMIN', 'ADMIN_CLIENT']);
export type PlatformOrigin = keyof typeof PlatformOrigin;
