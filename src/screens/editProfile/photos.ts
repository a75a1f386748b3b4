/**
 * Whether the URL is a photo of the member, and not one of the app's avatars. The URLs of avatars contain "Avatars". Those of
 * uploaded photos may do so as well, but they also contain "PROFILE_PIC".
 */
export const isPhoto = (url: string | undefined): url is string =>
  Boolean(url) && !(url?.includes('Avatars') && !url.includes('PROFILE_PIC'));

/** Returns the photos with a new one in the slot. If earlier slots are empty, it goes to the first of them: the list has no gaps. */
export const withPhoto = (photos: readonly string[], slot: number, photo: string): string[] =>
  slot < photos.length ? photos.with(slot, photo) : [...photos, photo];
