import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from '../../../shell/services';

/** A link in a mail leads here: the shopper enters his code over the home page. */
export default (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.linkaccount',
    data: { requireRegistered: true },
    redirectTo() {
      const { auth, config, trelliscoCustomerLinkModalService: link } = services;
      // He is asked to sign in first.
      if (auth.user?.status === 'trial') return undefined;
      if (config.trellisco.enableAccountLinking) link.openModal({ startStage: 'link' }).catch(() => {});
      return 'main.home';
    },
  },
];
