import { envs } from '@/config/environments';
import { initConfigurations } from '@/config/QVConfig';
import { secureStore } from '@/platform/stores/secureStore';

// Loaded before everything else: other modules read settings while they load.
initConfigurations(envs, secureStore);
