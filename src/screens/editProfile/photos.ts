/** One of the drawn avatars of the sign-up stands for a photo that is still to come. */
export const isPhoto = (address: string | undefined): address is string =>
  Boolean(address) && !(address?.includes('Avatars') && !address.includes('PROFILE_PIC'));

/** The photos with a new one in that slot. An empty slot behind others stays empty: there are no gaps. */
export const withPhoto = (photos: readonly string[], slot: number, photo: string): string[] =>
  slot < photos.length ? photos.with(slot, photo) : [...photos, photo];
