import { enumOf } from '../model/enumOf';

/** The kind of host that a request or a token comes from. */
export const PlatformOrigin = enumOf(['NATIVE', 'WEB', 'CORE', 'ADMIN', 'ADMIN_CLIENT']);
export type PlatformOrigin = keyof typeof PlatformOrigin;
