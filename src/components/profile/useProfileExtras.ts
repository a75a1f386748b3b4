import { useFocusEffect } from '@react-navigation/native';
import { getPostCountForUser } from 'quorvane-mendra-core';
import { useCallback, useEffect, useState } from 'react';
import { QVConsent } from '@/services/consent/QVConsent';

/** Loads what a profile shows besides the member's record: the number of posts, and whether ads are allowed. */
export function useProfileExtras(id: string | undefined) {
  const [postCount, setPostCount] = useState<number | null>(null);
  const [trackingEnabled, setTrackingEnabled] = useState(false);
  // Reload on focus, because the member may have deleted posts in the list that opens from the profile.
  useFocusEffect(
    useCallback(() => {
      if (!id) return undefined;
      let isActive = true;
      getPostCountForUser(id).then(
        ({ count }) => isActive && setPostCount(count),
        () => {}, // the client reports the error
      );
      return () => {
        isActive = false;
      };
    }, [id]),
  );
  useEffect(() => {
    if (!id) return;
    void QVConsent.getConsentStatus().then((hasConsent) => setTrackingEnabled(hasConsent === true));
  }, [id]);
  return { postCount, trackingEnabled };
}
