/*
 * Wires the dialog services into the shell as one feature with nested modules. Each entry maps a
 * service key to a factory, and the factories with a parameter pass the services object on to the
 * instance they build. Where an entry has a `run` hook, it calls `start()` on its own service.
 */
import type { FeatureModule } from '../../shell/services';
import { ConfirmationModal } from './confirmationModal';
import { ErrorModalService } from './errorModalService';
import { LegacyModalService } from './legacyModalService';
import { ModalOptionsService } from './modalOptions';
import { Modals } from './modals';
import { RefocusService } from './refocusService';

export const modalsModule: FeatureModule = {
  name: 'app.shared.errorModal',
  requires: [
    {
      name: 'modalWindowTemplate',
      services: { modals: (services) => new Modals(services) },
      run: ({ modals }) => modals.start(),
    },
    {
      name: 'refocusComponentModule',
      services: { refocusService: (services) => new RefocusService(services) },
      // Adds the click listener on the document; without it `refocusElement` stays null and
      // `openers` is empty while the body has the focus.
      run: ({ refocusService }) => refocusService.start(),
    },
    {
      name: 'errorModalServiceModule',
      services: { errorModalService: (services) => new ErrorModalService(services) },
    },
    {
      name: 'confirmationModalServiceModule',
      services: { confirmationModal: (services) => new ConfirmationModal(services) },
      run: ({ confirmationModal }) => confirmationModal.start(),
    },
    {
      name: 'LegacyModalModule',
      services: { legacyModalService: (services) => new LegacyModalService(services) },
    },
    { name: 'modalOptionsServiceModule', services: { modalOptions: () => new ModalOptionsService() } },
  ],
};
