import { useEffect, useEffectEvent } from 'react';
import { pause } from '@/platform/pause';
import { getPendingImage, type PickedImage, type PickOptions } from '@/platform/photos/imagePicker';
import { pickPhoto } from '@/platform/photos/pickPhoto';
import { deviceStore } from '@/platform/stores/deviceStore';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { isObject } from '@/resources/mergeDeep';
import { navigationRef, openScreen } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';

const KEY = 'photoPlace';
/** The first page needs some time to render before another one can open on top of it. */
const OPEN_DELAY_MS = 500;
/** After this time, the page is only reopened if there is a photo. */
const MAX_AGE_MS = 10 * 60_000;

type PageState = { screen: string; params: object; cropping: boolean; time: number };

/** A photo for a page that is being reopened. */
let returnedPhoto: PickedImage | undefined;
onSessionEnd(() => {
  returnedPhoto = undefined;
});

/**
 * Picks a photo for the current page. On Android phones with little memory, the system may close the app while the camera is
 * open. At the next start, the page is then reopened, with `pageParams` as additional parameters, and with the photo if Android
 * returns it. The result is that of `pickPhoto`.
 */
export async function pickPhotoForPage(
  options: PickOptions,
  pageParams?: object,
): ReturnType<typeof pickPhoto> {
  if (!isAndroid) return pickPhoto(options);
  const { name: screen = '', params } = navigationRef.getCurrentRoute() ?? {};
  const { cropping = false } = options;
  const page: PageState = {
    screen,
    params: { ...params, ...pageParams },
    cropping,
    time: Date.now(),
  };
  await deviceStore.setItem(KEY, JSON.stringify(page)).catch(() => {});
  try {
    return await pickPhoto(options);
  } finally {
    void deviceStore.removeItem(KEY);
  }
}

/** Called at start-up. Reopens the page on which the member was taking a photo when the app was closed. */
export async function reopenPhotoPage(appStarted: Promise<unknown>): Promise<void> {
  if (!isAndroid) return;
  try {
    const storedPage: unknown = JSON.parse((await deviceStore.getItem(KEY)) ?? 'null');
    if (!isObject(storedPage)) return;
    await deviceStore.removeItem(KEY);
    const { screen, params, cropping, time } = storedPage as PageState;
    const photo = await getPendingImage(cropping);
    await Promise.all([appStarted, pause(OPEN_DELAY_MS)]);
    // A link or push may have opened another page.
    const isHome = navigationRef.getCurrentRoute()?.name === constants.HOME_FEED_TAB_STACK_NAME;
    const isExpected = isHome && Date.now() - time < MAX_AGE_MS;
    if (!screen || (!photo && !isExpected)) return;
    if (!member().isLoggedIn) return; // the answers of a sign-up aren't stored, so it can't continue
    returnedPhoto = photo;
    openScreen(screen, params);
  } catch (failure) {
    console.warn('reopenPhotoPage', failure);
  }
}

/** Passes the photo to the page that was reopened for it. */
export function useReturnedPhoto(onPhoto: (photo: PickedImage) => void): void {
  const handlePhoto = useEffectEvent(() => {
    const photo = returnedPhoto;
    returnedPhoto = undefined;
    if (photo) onPhoto(photo);
  });
  useEffect(() => handlePhoto(), []);
}
