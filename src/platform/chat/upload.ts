import { NetworkError } from '../request';
import { ChatError, type PhotoFile } from './types';

/** A photo on a poor connection takes its time. */
const LIMIT = 120_000;

/** A phone reads the file itself when it gets its record. A browser has the photo already. */
export async function partOf({ uri, name, type = 'image/jpeg' }: PhotoFile): Promise<Blob> {
  if (!uri.startsWith('data:')) return { uri, name, type } as unknown as Blob;
  return (await fetch(uri)).blob();
}

/** `fetch` doesn't tell how far it is, so this is the one request that goes another way. */
export async function upload(
  address: string,
  sessionKey: string,
  photo: PhotoFile,
  onProgress?: (part: number) => void,
): Promise<string> {
  const form = new FormData();
  form.append('file', await partOf(photo));
  return new Promise((resolve, reject) => {
    const sending = new XMLHttpRequest();
    const fail = () => reject(new NetworkError());
    sending.open('POST', address);
    sending.setRequestHeader('Authorization', sessionKey);
    sending.timeout = LIMIT;
    sending.upload.onprogress = ({ loaded, total }) => {
      if (total) onProgress?.(loaded / total);
    };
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
