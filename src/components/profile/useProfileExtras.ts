import { getPostCountForUser } from 'quorvane-mendra-core';
import { useEffect, useState } from 'react';
import { QVConsent } from '@/services/consent/QVConsent';

/** What a profile shows besides the member's record. Without an answer there is no number, and no ad. */
export function useProfileExtras(id: string | undefined) {
  const [postCount, setPostCount] = useState<number | null>(null);
  const [trackingEnabled, setTrackingEnabled] = useState(false);
  useEffect(() => {
    if (!id) return;
    getPostCountForUser(id).then(
      ({ count }) => setPostCount(count),
      () => {}, // the client has reported it
    );
    void QVConsent.getConsentStatus().then((isGiven) => setTrackingEnabled(isGiven === true));
  }, [id]);
  return { postCount, trackingEnabled };
}
