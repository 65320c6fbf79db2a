/*
 * Registers the membership services with the shell as factories, so importing the module creates
 * none of them.
 */
import type { FeatureModule } from '../../shell/services';
import { Express, ImportTlAccountService, TrelliscoCustomerLinkModalService } from './express';

export const membershipModule: FeatureModule = {
  name: 'ExpressServicesModule',
  services: {
    express: () => new Express(),
    importTlAccountService: () => new ImportTlAccountService(),
    trelliscoCustomerLinkModalService: () => new TrelliscoCustomerLinkModalService(),
  },
};
