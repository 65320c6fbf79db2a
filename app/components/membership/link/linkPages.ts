import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from '../../../shell/services';

/** Target of the link in the code email. Opens the code dialog on the home page. */
export default (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.linkaccount',
    data: { requireRegistered: true },
    redirectTo() {
      const { auth, config, trelliscoCustomerLinkModalService: link } = services;
      // `requireRegistered` opens the login first.
      if (auth.user?.status === 'trial') return undefined;
      if (config.trellisco.enableAccountLinking) link.openModal({ startStage: 'link' }).catch(() => {});
      return 'main.home';
    },
  },
];
