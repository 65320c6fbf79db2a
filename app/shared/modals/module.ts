import type { FeatureModule } from '../../shell/services';
import { ConfirmationModal } from './confirmationModal';
import { ErrorModalService } from './errorModalService';
import { LegacyModalService } from './legacyModalService';
import { ModalOptionsService } from './modalOptions';
import { Modals } from './modals';
import { RefocusService } from './refocusService';

export const modalsModule: FeatureModule = {
  name: 'app.shared.modals',
  services: {
    modals: (services) => new Modals(services),
    refocusService: (services) => new RefocusService(services),
    errorModalService: (services) => new ErrorModalService(services),
    confirmationModal: (services) => new ConfirmationModal(services),
    legacyModalService: (services) => new LegacyModalService(services),
    modalOptions: () => new ModalOptionsService(),
  },
  run({ modals, refocusService }) {
    modals.start();
    refocusService.start();
  },
};
