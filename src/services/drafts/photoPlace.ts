import { useEffect, useEffectEvent } from 'react';
import { pause } from '@/platform/pause';
import { pendingImage, type PickedImage, type PickOptions } from '@/platform/photos/imagePicker';
import { pickPhoto } from '@/platform/photos/pickPhoto';
import { deviceStore } from '@/platform/stores/deviceStore';
import { isAndroid } from '@/resources/device';
import { isObject } from '@/resources/mergeDeep';
import { navigationRef, open } from '@/services/navigation/goTo';
import { onSessionEnd } from '@/services/session/logOut';

const KEY = 'photoPlace';
/** The first page needs a moment before another can open over it. */
const DELAY = 500;

type Place = { screen: string; params: object; cropping: boolean };

/** A photo whose page is being opened again. */
let returned: PickedImage | undefined;
onSessionEnd(() => {
  returned = undefined;
});

/**
 * `pickPhoto` for the page in front. A phone with little memory may end the app behind the camera: then the page is opened
 * again with what it `holds`, and finds the photo.
 */
export async function pickPhotoHere(
  options: PickOptions,
  holds?: object,
): Promise<PickedImage | undefined> {
  if (!isAndroid) return pickPhoto(options);
  const { name: screen = '', params } = navigationRef.getCurrentRoute() ?? {};
  const { cropping = false } = options;
  const place: Place = { screen, params: { ...params, ...holds }, cropping };
  await deviceStore.setItem(KEY, JSON.stringify(place)).catch(() => {});
  try {
    return await pickPhoto(options);
  } finally {
    void deviceStore.removeItem(KEY);
  }
}

/** For the start: leads back to where a photo was being taken when the app ended. */
export async function returnWithPhoto(started: Promise<unknown>): Promise<void> {
  if (!isAndroid) return;
  try {
    const kept: unknown = JSON.parse((await deviceStore.getItem(KEY)) ?? 'null');
    if (!isObject(kept)) return;
    await deviceStore.removeItem(KEY);
    const { screen, params, cropping } = kept as Place;
    const photo = await pendingImage(cropping);
    await Promise.all([started, pause(DELAY)]);
    if (!photo || !screen) return;
    returned = photo;
    open(screen, params);
  } catch (failure) {
    console.warn('returnWithPhoto', failure);
  }
}

/** Hands a page the photo that it is opened again for. */
export function useReturnedPhoto(onPhoto: (photo: PickedImage) => void): void {
  const take = useEffectEvent(() => {
    const photo = returned;
    returned = undefined;
    if (photo) onPhoto(photo);
  });
  useEffect(() => take(), []);
}
