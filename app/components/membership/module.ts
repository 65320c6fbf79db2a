import type { FeatureModule } from '../../shell/services';
import {
  Express,
  ImportTlAccountService,
  TlExpressModalService,
  TrelliscoCustomerLinkModalService,
  TrelliscoService,
} from './express';

export const membershipModule: FeatureModule = {
  name: 'ExpressServicesModule',
  services: {
    express: () => new Express(),
    tlExpressModalService: () => new TlExpressModalService(),
    importTlAccountService: () => new ImportTlAccountService(),
    trelliscoCustomerLinkModalService: () => new TrelliscoCustomerLinkModalService(),
    trelliscoService: () => new TrelliscoService(),
  },
};
