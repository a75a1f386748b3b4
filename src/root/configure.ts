import { envs } from '@/config/environments';
import { initConfigurations } from '@/config/QVConfig';
import { secureStore } from '@/platform/stores/secureStore';

// Must be imported before all other app code: other modules read the configuration at import time.
initConfigurations(envs, secureStore);
