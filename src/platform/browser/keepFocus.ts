/** Props for controls that are tapped while a text field has the focus. Only needed in browsers: phones keep the focus. */
export const keepFocus = {};
