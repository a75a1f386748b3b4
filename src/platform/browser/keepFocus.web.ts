/**
 * Props for controls that are tapped while a text field has the focus. The mouse press would blur the field, and controls that
 * hide on blur would never receive the click.
 */
export const keepFocus = {
  onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault(),
};
