import { ThirdPartyLoading } from '../../../analytics/thirdPartyLoading';
import type { Services } from '../../../shell/services';

/** Nobody chats before the first products stand. */
export function startChat(services: Services) {
  if (!services.config.chatIntegration.enabled) return;
  void services
    .get(ThirdPartyLoading)
    .allowed.then(() => import('./chat'))
    .then(({ loadChat }) => loadChat(services))
    .catch(() => {});
}
