import { createRecorder } from './recorder';

type Flag = '0' | '1';
const record = createRecorder('comscore');
let lastSent = '';

/** Skips repeated calls: the app often reports the same values again. */
function recordIfChanged(call: string, details: object): void {
  const json = JSON.stringify([call, details]);
  if (json === lastSent) return;
  lastSent = json;
  record(call, details);
}

/** Audience measurement. Without consent, only the missing consent is reported. */
export const ComScoreModule = {
  initializeComScore(
    consent: Flag,
    memberId: string,
    identityType: string,
    demographic: string,
    dataType: string,
  ): void {
    const person = { fpid: memberId, fpit: identityType, fpdm: demographic, fpdt: dataType };
    recordIfChanged('initializeComScore', { consent, ...(consent === '1' && person) });
  },
  updateComscoreConsent: (consent: Flag) => recordIfChanged('updateComscoreConsent', { consent }),
};
