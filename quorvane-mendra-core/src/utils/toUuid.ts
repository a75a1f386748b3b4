/** Formats 16 random bytes as a UUID. `crypto.randomUUID` only exists on https and localhost. */
export function toUuid(random: Uint8Array): string {
  const hexBytes = Array.from(random, (byte, index) => {
    if (index === 6) return (byte & 0x0f) | 0x40; // version 4: random
    return index === 8 ? (byte & 0x3f) | 0x80 : byte; // variant
  }).map((byte) => byte.toString(16).padStart(2, '0'));
  return hexBytes.join('').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
