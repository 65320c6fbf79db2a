import { page } from '../../../shell/page';
import type { FeatureModule } from '../../../shell/services';
import { TimeslotService } from './timeslotService';

export const timeslotsModule: FeatureModule = {
  name: 'timeslotServicesModule',
  services: { timeslotService: (services) => new TimeslotService(services) },
  states: ({ lang, titleService }) => [
    {
      name: 'main.timeslot',
      url: '/timeslot?redirect',
      onEnter: () => void titleService.setTitle(lang.values.timeslot),
      onExit: () => titleService.resetTitle(),
      ...page(() => import('./TimeslotPage').then((code) => code.TimeslotPage), {
        redirect: (transition) => transition.params().redirect,
      }),
    },
  ],
};
