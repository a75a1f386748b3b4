import { randomUUID } from 'node:crypto';
import jwt from 'jsonwebtoken';
import type { World } from '../world/types';

const audience = 'chat';

/** Creates a new token for the chat service. Its random id makes it unique, even within the same second. */
export const chatToken = ({ secret }: World, memberId: string): string =>
  jwt.sign({}, secret, {
    algorithm: 'HS256',
    subject: memberId,
    audience,
    expiresIn: '30d',
    jwtid: randomUUID(),
  });

/** Returns the id of the member that the token belongs to, or undefined if it is invalid or has expired. */
export function memberOfChatToken({ secret, members }: World, token: string): string | undefined {
  try {
    const payload = jwt.verify(token, secret, { algorithms: ['HS256'], audience });
    return members[String(payload.sub)]?.id;
  } catch {
    return undefined;
  }
}
