import { QVConfig } from '@/config/QVConfig';
import { KitChatClient } from './KitChatClient';
import { SandboxChatClient } from './SandboxChatClient';
import type { ChatClient } from './types';

export * from './types';

/** An environment without an address of its own uses the vendor's service. */
function createClient(): ChatClient {
  const address = QVConfig.get('addresses.chat');
  return address
    ? new SandboxChatClient(address)
    : new KitChatClient(QVConfig.get('sendBirdAppId'));
}

let client: ChatClient | undefined;

/** The one chat client of the app. */
export const chatClient = (): ChatClient => (client ??= createClient());
