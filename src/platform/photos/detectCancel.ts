/** Only needed in browsers: phones always report when the camera or the photo library is closed. */
export const detectCancel = <Result>(result: Promise<Result>): Promise<Result> => result;
