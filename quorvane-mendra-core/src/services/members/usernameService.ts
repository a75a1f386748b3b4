import { corePost } from '../../request';

/** `request` is the whole request body. */
export async function canChangeUsername(request?: object): Promise<unknown> {
  return corePost('/username/canChangeUsername', request);
}

export async function changeMyUsername(username: string, appName: string): Promise<unknown> {
  return corePost('/username/changeMyUsername', { username }, appName);
}

export async function changeUsernameById(
  id: string,
  username: string,
  appName: string,
): Promise<unknown> {
  return corePost('/username/changeUsernameById', { id, username }, appName);
}

/** Checks whether a new account can use the name. */
export async function canRegisterUsername(username: string, appName: string): Promise<unknown> {
  return corePost('/username/canRegisterUsername', { username }, appName);
}
