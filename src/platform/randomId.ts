import { getRandomBytes } from 'expo-crypto';
import { toUuid } from 'quorvane-mendra-core';

/** Returns a new UUID. */
export const randomId = (): string => toUuid(getRandomBytes(16));
