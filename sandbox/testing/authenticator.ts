/*
 * Plays the part of a passkey in tests: it answers the challenges for registration and sign-in
 * with data that a WebAuthn server can verify. Both answers share the id, key pair and counter of
 * one `createAuthenticator` call, held in memory only. Only `create` hands out the public key, so
 * the server has to process its answer before it can check one from `get`.
 */
import { createHash, generateKeyPairSync, randomBytes, sign } from 'node:crypto';
import { isoCBOR } from '@simplewebauthn/server/helpers';

// Flags and algorithm id of the WebAuthn standard
const userPresentAndVerified = 0x05;
/**
 * Announces that the id and public key follow the counter. `create` sends 0x45, `get` just 0x05.
 */
const withCredential = 0x40;
/**
 * ECDSA with SHA-256: has to agree with the P-256 key and the hash used for signing.
 */
const es256 = -7;

const sha256 = (data: string | Buffer) => createHash('sha256').update(data).digest();
const base64url = (data: Uint8Array | string) => Buffer.from(data).toString('base64url');

/** Simulates a device with one passkey. Responds like the browser's WebAuthn API. */
export function createAuthenticator(origin: string) {
  const id = randomBytes(16);
  const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  // Rises with each answer, as servers may reject a counter that doesn't: 1 for the registration,
  // then 2.
  let counter = 0;

  const clientData = (type: 'webauthn.create' | 'webauthn.get', challenge: string) =>
    Buffer.from(JSON.stringify({ type, challenge, origin, crossOrigin: false }));
  const nextCounter = () => {
    const bytes = Buffer.alloc(4);
    bytes.writeUInt32BE((counter += 1));
    return bytes;
  };
  const common = {
    id: base64url(id),
    rawId: base64url(id),
    type: 'public-key',
    clientExtensionResults: {},
  };

  return {
    create({ challenge, rpId }: { challenge: string; rpId: string }) {
      const { x = '', y = '' } = publicKey.export({ format: 'jwk' });
      // Public key in COSE format: key type, algorithm, curve and both coordinates
      const key = new Map<number, number | Uint8Array>([
        [1, 2],
        [3, es256],
        [-1, 1],
        [-2, new Uint8Array(Buffer.from(x, 'base64url'))],
        [-3, new Uint8Array(Buffer.from(y, 'base64url'))],
      ]);
      // Servers read these fields by position, so order and widths are fixed: 32 + 1 + 4 + 16 + 2
      // bytes precede the id.
      const authData = Buffer.concat([
        sha256(rpId),
        Buffer.from([userPresentAndVerified | withCredential]),
        nextCounter(),
        Buffer.alloc(16), // unknown model of authenticator
        Buffer.from([0, id.length]), // length in two bytes
        id,
        isoCBOR.encode(key),
      ]);
      const attestation = new Map<string, string | Map<string, string> | Uint8Array>([
        ['fmt', 'none'],
        ['attStmt', new Map()],
        ['authData', new Uint8Array(authData)],
      ]);
      return {
        ...common,
        response: {
          clientDataJSON: base64url(clientData('webauthn.create', challenge)),
          attestationObject: base64url(isoCBOR.encode(attestation)),
        },
      };
    },

    get({ challenge, rpId }: { challenge: string; rpId: string }) {
      // Sent and hashed from the same bytes, or the signature wouldn't match.
      const client = clientData('webauthn.get', challenge);
      const data = Buffer.concat([
        sha256(rpId),
        Buffer.from([userPresentAndVerified]),
        nextCounter(),
      ]);
      return {
        ...common,
        response: {
          clientDataJSON: base64url(client),
          authenticatorData: base64url(data),
          signature: base64url(sign('sha256', Buffer.concat([data, sha256(client)]), privateKey)),
        },
      };
    },
  };
}
