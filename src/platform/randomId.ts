import { getRandomBytes } from 'expo-crypto';
import { toUuid } from 'quorvane-mendra-core';

/** A new UUID. */
export const randomId = (): string => toUuid(getRandomBytes(16));
