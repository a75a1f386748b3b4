/**
 * Describes the passkey data that the back end sends and the WebAuthn API of a phone or browser
 * consumes. Registration and sign-in each start with an answer that wraps one set of options, and
 * both sets share the descriptor and requirement types declared here. On sign-in, `status` must be
 * checked first: only `good` carries options, together with the `optionsId` that
 * `passkeySignInFinish` has to send back.
 */
interface PasskeyDescriptor {
  id: string;
  type: 'public-key';
  transports?: ('ble' | 'cable' | 'hybrid' | 'internal' | 'nfc' | 'smart-card' | 'usb')[];
}

type Requirement = 'discouraged' | 'preferred' | 'required';

/** Options for creating a passkey. Binary values are base64url strings. */
export interface PasskeyRegisterOptions {
  rp: { id?: string; name: string };
  user: { id: string; name: string; displayName: string };
  challenge: string;
  pubKeyCredParams: { alg: number; type: 'public-key' }[];
  timeout?: number;
  excludeCredentials?: PasskeyDescriptor[];
  authenticatorSelection?: {
    authenticatorAttachment?: 'cross-platform' | 'platform';
    requireResidentKey?: boolean;
    residentKey?: Requirement;
    userVerification?: Requirement;
  };
  attestation?: 'direct' | 'enterprise' | 'indirect' | 'none';
}

/** Options for signing in with a passkey. */
export interface PasskeySignInOptions {
  challenge: string;
  timeout?: number;
  rpId?: string;
  allowCredentials?: PasskeyDescriptor[];
  userVerification?: Requirement;
}

export interface PasskeyRegisterStart {
  currentRegisterOptions: PasskeyRegisterOptions;
}

export type PasskeySignInStart =
  | { status: 'good'; signInOptions: PasskeySignInOptions; optionsId: string }
  /** None of the given accounts has a passkey. */
  | { status: 'none'; signInOptions?: undefined; optionsId?: undefined };
