const MAX_URL_LENGTH = 1000;

const refuseLongUrl = (url: string): void => {
  if (url.length > MAX_URL_LENGTH) throw new Error('URL too long');
};

export const isStringAvatarUrl = (url: string): boolean => {
  refuseLongUrl(url);
  return url.includes('avatar');
};

/** Whether a file name, an address or a media type ends like that of a picture. */
export const isImageType = (text: string): boolean =>
  /(?:gif|jpe?g|tiff?|png|webp|bmp)$/i.test(text);

/** The natural size of a picture in pixels. Only a browser can tell it. */
export const getHeightAndWidthFromDataUrl = (
  address: string,
): Promise<{ height: number; width: number }> =>
  new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve({ height: image.naturalHeight, width: image.naturalWidth });
    image.onerror = () => reject(new Error('The picture could not be loaded'));
    image.src = address;
  });

const uploadSecrets = ['AWSAccessKeyId', 'x-amz-security-token'].flatMap((name) => [
  new RegExp(`${name}=[^&]*&`),
  new RegExp(`&${name}=[^&]*$`),
  new RegExp(`\\?${name}=[^&]*$`),
]);

/** A signed upload address without the credentials that signed it. */
export const removeSecretsInUploadUrl = <Url extends string | null | undefined>(
  uploadUrl: Url,
): Url | string => {
  if (!uploadUrl?.trim()) return uploadUrl;
  refuseLongUrl(uploadUrl);
  return uploadSecrets.reduce<string>((url, secret) => url.replace(secret, ''), uploadUrl);
};
