import { ThirdPartyLoading } from '../../../analytics/thirdPartyLoading';
import type { Services } from '../../../shell/services';

/** Loads the chat after the first products are rendered, so that it doesn't delay them. */
export function startChat(services: Services) {
  if (!services.config.chatIntegration.enabled) return;
  void services
    .get(ThirdPartyLoading)
    .allowed.then(() => import('./chat'))
    .then(({ loadChat }) => loadChat(services))
    .catch(() => {});
}
