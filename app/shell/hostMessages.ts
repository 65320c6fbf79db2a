import { EventType } from '../platform/comm/eventType';
import { loadActions, loadActionsQuietly } from './lazyLoading';
import type { Services } from './services';

type Actions = Awaited<ReturnType<typeof loadActionsQuietly>>;

/** Host pages, and other parts of the storefront, may ask for these. They are told nothing when there is no answer. */
export function handleHostMessages(services: Services) {
  const { appEventBus, kovraCommInterceptorService, kovraCommService, rootScope } = services;
  const answer = (run: (code: Actions) => unknown) =>
    void loadActions(services)
      .then(run)
      .catch(() => {});

  // The page shows and tells by itself what fails.
  appEventBus.on('reload-angular-state', () => void rootScope.reloadState().catch(() => {}));
  appEventBus.on('open-fulfillment-not-available-modal', () =>
    answer((code) => services.get(code.FulfillmentNotAvailableModalService).open()),
  );
  appEventBus.on('toggle-catering-mode', () => answer((code) => code.toggleEComLightMode(services)));

  kovraCommService.listen(EventType.GETADDITIONALCONTEXTDETAILS, () => {
    kovraCommInterceptorService.sendAdditionalContextDetails().catch(console.error);
  });
  kovraCommService.listen(EventType.KOVRADEBUGMODE, (event) => kovraCommInterceptorService.handleDebugEvents(event));
  kovraCommService.listen(EventType.GETSTORES, () => answer((code) => code.sendStores(services)));
  kovraCommService.listen(EventType.GETSTORE, ({ data }) => answer((code) => code.sendStore(services, data.payload)));
  const { GETCONTINUTIYOFFERS, GETOFFERS, GETPERSONALIZEDOFFERS } = EventType;
  for (const request of [GETCONTINUTIYOFFERS, GETOFFERS, GETPERSONALIZEDOFFERS] as const)
    kovraCommService.listen(request, () => answer((code) => services.get(code.OfferMessages).answer(request)));
  const { NAVIGATETOURL, OPENSIDECART, RELOADUSER } = EventType;
  for (const request of [NAVIGATETOURL, OPENSIDECART, RELOADUSER])
    kovraCommService.listen(request, ({ data }) =>
      answer((code) => code.handleHostNavigation(services, request, data.payload?.url)),
    );
}

/** Other windows of the shop's own address may share its cart. */
export function handleWindowMessages(services: Services) {
  window.addEventListener('message', (event) => {
    if (event.origin === window.origin && String(event.data).includes('"module"'))
      loadActionsQuietly().then((code) => services.get(code.MasterCart).receive(event), console.error);
  });
}
