/** Only needed in browsers: a phone's app contains all of its code. */
export async function restartForNewRelease(_isStillNeeded: () => boolean): Promise<void> {}
