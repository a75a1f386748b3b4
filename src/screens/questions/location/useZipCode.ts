import { explain } from '@/lib/failures';
import { getZipCodeState } from 'quorvane-mendra-core';
import { useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';

export const isZipCode = (text: string): boolean => /^\d{5}$/.test(text);

/** A ZIP code that is looked up as soon as it is complete. */
export function useZipCode(stored: string) {
  const [zipCode, setZipCode] = useState(stored);
  const [refusal, setRefusal] = useState('');
  const asked = useRef<{ zipCode: string; isKnown: Promise<boolean> }>(undefined);

  const ask = async (wanted: string): Promise<boolean> => {
    try {
      await getZipCodeState(wanted, QVConfig.get('appName'));
      return true;
    } catch (failure) {
      // What is said about a code that was typed over is no longer of interest.
      if (asked.current?.zipCode === wanted) {
        setRefusal(explain(failure));
        asked.current = undefined;
      }
      return false;
    }
  };
  const lookUp = (wanted: string): Promise<boolean> => {
    if (asked.current?.zipCode !== wanted) {
      setRefusal('');
      asked.current = { zipCode: wanted, isKnown: ask(wanted) };
    }
    return asked.current.isKnown;
  };

  return {
    zipCode,
    /** Why the back end doesn't take it. */
    refusal,
    change: (text: string) => {
      setZipCode(text);
      if (isZipCode(text)) {
        void lookUp(text);
        return;
      }
      setRefusal('');
      asked.current = undefined;
    },
    /** Whether the code in the field may be stored. However many wait for the answer, the back end is asked once. */
    confirm: async (): Promise<boolean> => zipCode === stored || lookUp(zipCode),
  };
}
