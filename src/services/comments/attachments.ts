import { askTwice } from '@/lib/lostAnswers';
import { getPhotoUri, type PickedPhoto } from '@/services/drafts/photos';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedAttachments, FeedPicture, OpenGraph } from '@/services/feeds/types';

async function previewOf(client: FeedClient, address: string): Promise<OpenGraph | undefined> {
  try {
    const found = (await client.og(address)) as OpenGraph | undefined;
    return found?.url ? found : undefined;
  } catch {
    console.debug('There is no preview'); // the text goes without
    return undefined;
  }
}

/** A browser uploads files only, and has its photos as data addresses. */
async function fileOf({ uri, name, type }: PickedPhoto): Promise<File | string> {
  if (!uri.startsWith('data:')) return uri;
  const data = await (await fetch(uri)).blob();
  return new File([data], name, { type });
}

async function upload(client: FeedClient, photo: PickedPhoto): Promise<FeedPicture> {
  const { uri, ...size } = await getPhotoUri(photo);
  if (typeof uri === 'string') return { url: uri, ...size };
  const kept = await fileOf(uri);
  const { file } = await askTwice(() => client.images.upload(kept, undefined, uri.type));
  if (!file) throw new Error('The photo was not kept');
  return { url: file, ...size };
}

/**
 * Gets ready what goes with a text. The first address in it makes way for a preview of its page, when there is one. Fails
 * when the photo can't be uploaded.
 */
export async function attach(
  client: FeedClient,
  text: string,
  photo?: PickedPhoto | null,
): Promise<{ text: string; attachments?: FeedAttachments }> {
  const [address] = /https?:\/\/\S+/i.exec(text) ?? [];
  const og = address && (await previewOf(client, address));
  const picture = photo && (await upload(client, photo));
  if (!og && !picture) return { text };
  return {
    text: address && og ? text.replace(address, '') : text,
    attachments: {
      ...(og && { og }),
      ...(picture && { images: [picture.url], imagesWithData: [picture] }),
    },
  };
}
