/*
 * Starts the back end's migrations, with neither a body nor an app name.
 */
import { corePost } from '../../request';

export async function runMigrations(): Promise<unknown> {
  return corePost('/migration');
}
