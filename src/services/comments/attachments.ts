import { findLinks } from '@/lib/links';
import { retryOnce } from '@/lib/lostResponses';
import { getPhotoUri, type PickedPhoto } from '@/services/drafts/photos';
import type { FeedClient } from '@/services/feeds/feedClient';
import { hasSpaceForPreview } from '@/services/feeds/recordSize';
import type { FeedAttachments, FeedPicture, OpenGraph } from '@/services/feeds/types';

/** The preview's own URL may lack parameters, such as a video's start time. So the typed URL is added, and opens instead. */
async function fetchPreview(client: FeedClient, url: string): Promise<OpenGraph | undefined> {
  try {
    const preview = (await client.og(url)) as OpenGraph | undefined;
    return preview?.url ? { ...preview, original_url: findLinks(url)[0]?.url ?? url } : undefined;
  } catch {
    console.debug('There is no preview'); // the comment is sent without one
    return undefined;
  }
}

/** In browsers, a picked photo is a data URL, which the SDK can't upload, so it is converted to a file. On phones, it is a path. */
async function toUploadableFile({ uri, name, type }: PickedPhoto): Promise<File | string> {
  if (!uri.startsWith('data:')) return uri;
  const blob = await (await fetch(uri)).blob();
  return new File([blob], name, { type });
}

async function uploadPhoto(client: FeedClient, photo: PickedPhoto): Promise<FeedPicture> {
  const { uri: urlOrPhoto, ...size } = await getPhotoUri(photo);
  if (typeof urlOrPhoto === 'string') return { url: urlOrPhoto, ...size };
  const uploadableFile = await toUploadableFile(urlOrPhoto);
  const { file } = await retryOnce(() =>
    client.images.upload(uploadableFile, undefined, urlOrPhoto.type),
  );
  if (!file) throw new Error('The photo was not kept');
  return { url: file, ...size };
}

/**
 * Creates the attachments of a text, and returns them with the text. If the first URL in the text has a preview, the preview is
 * attached and the URL removed from the text. Throws if the photo can't be uploaded.
 */
export async function createAttachments(
  client: FeedClient,
  text: string,
  photo?: PickedPhoto | null,
): Promise<{ text: string; attachments?: FeedAttachments }> {
  const [url] = /https?:\/\/\S+/i.exec(text) ?? [];
  const preview = url && (await fetchPreview(client, url));
  const og = preview && hasSpaceForPreview(text, preview) ? preview : undefined;
  const image = photo && (await uploadPhoto(client, photo));
  if (!og && !image) return { text };
  return {
    text: url && og ? text.replace(url, '') : text,
    attachments: {
      ...(og && { og }),
      ...(image && { images: [image.url], imagesWithData: [image] }),
    },
  };
}
