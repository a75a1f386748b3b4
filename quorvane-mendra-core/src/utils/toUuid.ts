/** Writes 16 random bytes as a UUID. The browsers' own function for that exists on https and localhost only. */
export function toUuid(random: Uint8Array): string {
  const digits = Array.from(random, (byte, place) => {
    if (place === 6) return (byte & 0x0f) | 0x40; // the version: made at random
    return place === 8 ? (byte & 0x3f) | 0x80 : byte;
  }).map((byte) => byte.toString(16).padStart(2, '0'));
  return digits.join('').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
