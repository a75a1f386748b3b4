/** Only needed in browsers: phones always report when the camera or the photo library is closed. */
export const orLeft = <Result>(result: Promise<Result>): Promise<Result> => result;
