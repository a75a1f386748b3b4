import { NetworkError } from '../request';
import { ChatError, type OutgoingPhoto } from './types';

type PhotoFile = Exclude<OutgoingPhoto['photo'], { url: string }>;

/** A photo on a poor connection takes its time. */
const LIMIT = 120_000;

/** `fetch` doesn't tell how far it is, so this is the one request that goes another way. */
export function upload(
  address: string,
  sessionKey: string,
  { uri, name = 'photo.jpg', type = 'image/jpeg', file }: PhotoFile,
  onProgress?: (part: number) => void,
): Promise<string> {
  return new Promise((resolve, reject) => {
    const form = new FormData();
    // A phone reads the file itself when it gets such a record.
    form.append('file', file ?? ({ uri, name, type } as unknown as Blob));
    const sending = new XMLHttpRequest();
    const fail = () => reject(new NetworkError());
    sending.open('POST', address);
    sending.setRequestHeader('Authorization', sessionKey);
    sending.timeout = LIMIT;
    sending.upload.onprogress = ({ loaded, total }) => total && onProgress?.(loaded / total);
    sending.onerror = fail;
    sending.ontimeout = fail;
    sending.onload = () => {
      const { url, message, code } = answerOf(sending.responseText);
      if (url) resolve(url);
      else reject(new ChatError(message ?? 'The photo was not taken', code ?? sending.status));
    };
    sending.send(form);
  });
}

function answerOf(text: string): { url?: string; message?: string; code?: number } {
  try {
    return JSON.parse(text);
  } catch {
    return {};
  }
}
