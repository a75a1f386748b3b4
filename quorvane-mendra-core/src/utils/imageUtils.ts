const MAX_URL_LENGTH = 1000;

const assertUrlLength = (url: string): void => {
  if (url.length > MAX_URL_LENGTH) throw new Error('URL too long');
};

export const isStringAvatarUrl = (url: string): boolean => {
  assertUrlLength(url);
  return url.includes('avatar');
};

/** Whether a file name, URL or media type ends with an image format. */
export const isImageType = (text: string): boolean =>
  /(?:gif|jpe?g|tiff?|png|webp|bmp)$/i.test(text);

/** Returns the natural size of an image in pixels. Only works in browsers. */
export const getHeightAndWidthFromDataUrl = (
  url: string,
): Promise<{ height: number; width: number }> =>
  new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve({ height: image.naturalHeight, width: image.naturalWidth });
    image.onerror = () => reject(new Error('The picture could not be loaded'));
    image.src = url;
  });

const credentialPatterns = ['AWSAccessKeyId', 'x-amz-security-token'].flatMap((name) => [
  new RegExp(`${name}=[^&]*&`),
  new RegExp(`&${name}=[^&]*$`),
  new RegExp(`\\?${name}=[^&]*$`),
]);

/** Removes the credentials from a signed upload URL. */
export const removeSecretsInUploadUrl = <Url extends string | null | undefined>(
  uploadUrl: Url,
): Url | string => {
  if (!uploadUrl?.trim()) return uploadUrl;
  assertUrlLength(uploadUrl);
  return credentialPatterns.reduce<string>((url, pattern) => url.replace(pattern, ''), uploadUrl);
};
