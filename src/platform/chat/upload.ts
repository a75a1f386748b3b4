import { NetworkError } from '../request';
import { ChatError, type PhotoFile } from './types';

/** Photos can take long on a poor connection. */
export const UPLOAD_TIMEOUT_MS = 120_000;

/** Returns the photo as a value for `FormData`. On phones, that's an object with the file's URL; browsers need the data itself. */
export async function toFormDataValue({
  uri,
  name,
  type = 'image/jpeg',
}: PhotoFile): Promise<Blob> {
  if (!uri.startsWith('data:')) return { uri, name, type } as unknown as Blob;
  return (await fetch(uri)).blob();
}

/** Uploads a photo and returns its URL. Uses `XMLHttpRequest`, because `fetch` doesn't report the progress. */
export async function upload(
  endpoint: string,
  sessionKey: string,
  photo: PhotoFile,
  onProgress?: (progress: number) => void,
): Promise<string> {
  const form = new FormData();
  form.append('file', await toFormDataValue(photo));
  return new Promise((resolve, reject) => {
    const xhr = new XMLHttpRequest();
    const fail = () => reject(new NetworkError());
    xhr.open('POST', endpoint);
    xhr.setRequestHeader('Authorization', sessionKey);
    xhr.timeout = UPLOAD_TIMEOUT_MS;
    xhr.upload.onprogress = ({ loaded, total }) => {
      if (total) onProgress?.(loaded / total);
    };
    xhr.onerror = fail;
    xhr.ontimeout = fail;
    xhr.onload = () => {
      const { url, message, code } = parseResponse(xhr.responseText);
      if (url) resolve(url);
      else reject(new ChatError(message ?? 'The photo was not taken', code ?? xhr.status));
    };
    xhr.send(form);
  });
}

function parseResponse(text: string): { url?: string; message?: string; code?: number } {
  try {
    return JSON.parse(text);
  } catch {
    return {};
  }
}
