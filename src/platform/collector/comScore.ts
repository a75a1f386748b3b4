import { createRecorder } from './recorder';

type Flag = '0' | '1';
const record = createRecorder('comscore');
let lastSent = '';

/** The app says the same again and again. */
function recordOnce(call: string, details: object): void {
  const text = JSON.stringify([call, details]);
  if (text === lastSent) return;
  lastSent = text;
  record(call, details);
}

/** Measures the audience. Without consent it learns just that. */
export const ComScoreModule = {
  initializeComScore(
    consent: Flag,
    memberId: string,
    identityType: string,
    demographic: string,
    dataType: string,
  ): void {
    const person = { fpid: memberId, fpit: identityType, fpdm: demographic, fpdt: dataType };
    recordOnce('initializeComScore', { consent, ...(consent === '1' && person) });
  },
  updateComscoreConsent: (consent: Flag) => recordOnce('updateComscoreConsent', { consent }),
};
