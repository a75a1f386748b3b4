/** A press would take the focus from the field, which hides what was pressed before the press has ended. */
export const keepFocus = {
  onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault(),
};
