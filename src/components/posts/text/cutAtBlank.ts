/** The first characters up to the last blank among them, followed by dots. */
export const cutAtBlank = (text: string, length: number): string => {
  const start = text.slice(0, length);
  return `${start.slice(0, Math.max(0, start.lastIndexOf(' ')))}...`;
};
