/** Only needed in browsers: on phones, screen readers move on to the next row by themselves. */
export function focusNextRowAfterRemoval(): void {}
