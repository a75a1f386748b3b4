import { explainFailure } from '@/lib/failures';
import { getZipCodeState } from 'quorvane-mendra-core';
import { useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';

export const isZipCode = (text: string): boolean => /^\d{5}$/.test(text);

/** State of a ZIP code field. A complete code is looked up immediately. */
export function useZipCode(storedZipCode: string) {
  const [zipCode, setZipCode] = useState(storedZipCode);
  const [lookUpError, setLookUpError] = useState('');
  const lastLookUp = useRef<{ zipCode: string; isValid: Promise<boolean> }>(undefined);

  const requestLookUp = async (code: string): Promise<boolean> => {
    try {
      await getZipCodeState(code, QVConfig.get('appName'));
      return true;
    } catch (failure) {
      // Ignore the error if the code has changed meanwhile.
      if (lastLookUp.current?.zipCode === code) {
        setLookUpError(explainFailure(failure));
        lastLookUp.current = undefined;
      }
      return false;
    }
  };
  const lookUp = (code: string): Promise<boolean> => {
    if (lastLookUp.current?.zipCode !== code) {
      setLookUpError('');
      lastLookUp.current = { zipCode: code, isValid: requestLookUp(code) };
    }
    return lastLookUp.current.isValid;
  };

  return {
    zipCode,
    /** Why the back end has rejected the code. */
    lookUpError,
    changeZipCode: (text: string) => {
      setZipCode(text);
      if (isZipCode(text)) {
        void lookUp(text);
        return;
      }
      setLookUpError('');
      lastLookUp.current = undefined;
    },
    /** Returns whether the code is valid. Waits for a pending look-up instead of starting another one. */
    validate: async (): Promise<boolean> => zipCode === storedZipCode || lookUp(zipCode),
  };
}
