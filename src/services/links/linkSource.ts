import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';

const sources: Partial<Record<string, string>> = {
  [appEvents.EMAIL_DIGEST_FROM]: analyticsEvents.FROM.EMAIL_DIGEST,
  [appEvents.EMAIL_WELCOME_FROM]: analyticsEvents.FROM.EMAIL_WELCOME,
};

/** Returns the analytics name for the source of a link. */
export const linkSource = (from: string | undefined): string | undefined =>
  sources[from ?? ''] ?? (from || undefined);
