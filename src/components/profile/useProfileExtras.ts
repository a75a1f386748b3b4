import { useFocusEffect } from '@react-navigation/native';
import { getPostCountForUser } from 'quorvane-mendra-core';
import { useCallback, useEffect, useState } from 'react';
import { QVConsent } from '@/services/consent/QVConsent';

/** What a profile shows besides the member's record. Without an answer there is no number, and no ad. */
export function useProfileExtras(id: string | undefined) {
  const [postCount, setPostCount] = useState<number | null>(null);
  const [trackingEnabled, setTrackingEnabled] = useState(false);
  // Some may have been deleted in the list of posts that opens over the profile.
  useFocusEffect(
    useCallback(() => {
      if (!id) return undefined;
      let isWanted = true;
      getPostCountForUser(id).then(
        ({ count }) => isWanted && setPostCount(count),
        () => {}, // the client has reported it
      );
      return () => {
        isWanted = false;
      };
    }, [id]),
  );
  useEffect(() => {
    if (!id) return;
    void QVConsent.getConsentStatus().then((isGiven) => setTrackingEnabled(isGiven === true));
  }, [id]);
  return { postCount, trackingEnabled };
}
