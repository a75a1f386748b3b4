import { QVConfig } from '@/config/QVConfig';
import { SandboxChatClient } from './SandboxChatClient';
import type { ChatClient } from './types';

export * from './types';

/** The vendor's kit has its place here: it serves when the environment names no address of its own. */
function createClient(): ChatClient {
  const address = QVConfig.get('addresses.chat');
  if (!address) throw new Error('The environment has no chat service');
  return new SandboxChatClient(address);
}

let client: ChatClient | undefined;

/** The one chat client of the app. */
export const chatClient = (): ChatClient => (client ??= createClient());
