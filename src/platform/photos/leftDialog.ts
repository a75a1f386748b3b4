/** What the phone's camera and photos promise always comes. */
export const orLeft = <Result>(result: Promise<Result>): Promise<Result> => result;
