/*
 * Hashes passwords with scrypt into "salt.hash" and checks them by deriving the key again from the
 * stored salt.
 */
import { randomBytes, scrypt, scryptSync, timingSafeEqual } from 'node:crypto';

const hashLengthBytes = 32;

export function hashPassword(password: string): string {
  const salt = randomBytes(16).toString('base64url');
  return `${salt}.${scryptSync(password, salt, hashLengthBytes).toString('base64url')}`;
}

export function verifyPassword(password: string, saltedHash: string): Promise<boolean> {
  // Base64url contains no dots, so the split is unambiguous. The salt stays undecoded text, as
  // when it was hashed.
  const [salt = '', hash = ''] = saltedHash.split('.');
  return new Promise((resolve, reject) => {
    scrypt(password, salt, hashLengthBytes, (error, key) =>
      error ? reject(error) : resolve(timingSafeEqual(key, Buffer.from(hash, 'base64url'))),
    );
  });
}
