import { QVConfig } from '@/config/QVConfig';
import { SendbirdChatClient } from './SendbirdChatClient';
import { SandboxChatClient } from './SandboxChatClient';
import type { ChatClient } from './types';

export * from './types';

/** Environments without a URL for the sandbox's chat use the vendor's service. */
function createClient(): ChatClient {
  const sandboxUrl = QVConfig.get('addresses.chat');
  return sandboxUrl
    ? new SandboxChatClient(sandboxUrl)
    : new SendbirdChatClient(QVConfig.get('sendBirdAppId'));
}

let client: ChatClient | undefined;

/** Returns the app's only chat client. */
export const chatClient = (): ChatClient => (client ??= createClient());
