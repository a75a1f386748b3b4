import { QVConfig } from '@/config/QVConfig';
import { isAndroid } from '@/resources/device';
import { createRecorder } from './recorder';

const record = createRecorder('apptentive', () => {
  const { apptentiveKey, apptentiveSignature } =
    QVConfig.get('apptentive')[isAndroid ? 'android' : 'ios'];
  return { 'Apptentive-Key': apptentiveKey, 'Apptentive-Signature': apptentiveSignature };
});

/** Surveys and notes for members. The vendor chooses the recipients by the events and data recorded here. */
export const apptentive = {
  engage: (event: string) => record('engage', { event }),
  addCustomPersonData: (key: string, value: unknown) =>
    record('addCustomPersonData', { key, value }),
  addCustomDeviceData: (key: string, value: unknown) =>
    record('addCustomDeviceData', { key, value }),
};
