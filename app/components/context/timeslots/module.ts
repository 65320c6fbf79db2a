/*
 * Plugs timeslots into the shell with a service, a widget and a page state. The service class is
 * part of the module's own code, whereas the components behind the widget and the page come from
 * dynamic imports and load only when they are needed.
 */
import { createElement } from 'react';
import { page } from '../../../shell/page';
import type { FeatureModule } from '../../../shell/services';
import { TimeslotService } from './timeslotService';

export const timeslotsModule: FeatureModule = {
  name: 'timeslotServicesModule',
  services: { timeslotService: (services) => new TimeslotService(services) },
  widgets: {
    // To look at: markup has nowhere to go on to.
    'react-time-slots': async () => {
      const { TimeslotSelectors } = await import('./TimeslotSelectors');
      return { default: () => createElement(TimeslotSelectors, { timeslotsAreSelectable: false }) };
    },
  },
  states: ({ lang, titleService }) => [
    {
      name: 'main.timeslot',
      url: '/timeslot?redirect',
      // `void` hides the promise from the router, so entering the page does not wait for the
      // title.
      onEnter: () => void titleService.setTitle(lang.values.timeslot),
      onExit: () => titleService.resetTitle(),
      ...page(() => import('./TimeslotPage').then((code) => code.TimeslotPage), {
        redirect: (transition) => transition.params().redirect,
      }),
    },
  ],
};
