/*
 * Registers listeners for the requests of a host page and for messages of other windows. Two
 * requests go straight to the interceptor service; for the others, `runAction` loads the actions
 * chunk when a request arrives and then calls into it with `services`. Registering thus loads
 * nothing.
 */
import { EventType } from '../platform/comm/eventType';
import { isFromSameOrigin } from '../platform/comm/kovraComm';
import { loadActions, loadActionsQuietly } from './lazyLoading';
import type { Services } from './services';

type Actions = Awaited<ReturnType<typeof loadActionsQuietly>>;

/** Handles requests of host pages. If the chunk can't be loaded, they get no response. */
export function handleHostMessages(services: Services) {
  const { kovraCommInterceptorService, kovraCommService } = services;
  // The `catch` stands behind `then`, so it covers the action as well as the load: a rejected
  // promise that `run` returns ends here, too.
  const runAction = (run: (actions: Actions) => unknown) =>
    void loadActions(services)
      .then(run)
      .catch(() => {});

  kovraCommService.listen(EventType.GETADDITIONALCONTEXTDETAILS, () => {
    kovraCommInterceptorService.sendAdditionalContextDetails().catch(console.error);
  });
  kovraCommService.listen(EventType.KOVRADEBUGMODE, (event) => kovraCommInterceptorService.handleDebugEvents(event));
  kovraCommService.listen(EventType.GETSTORES, () => runAction((actions) => actions.sendStores(services)));
  kovraCommService.listen(EventType.GETSTORE, ({ data }) =>
    runAction((actions) => actions.sendStore(services, data.payload)),
  );
  const { GETCONTINUTIYOFFERS, GETOFFERS, GETPERSONALIZEDOFFERS } = EventType;
  for (const request of [GETCONTINUTIYOFFERS, GETOFFERS, GETPERSONALIZEDOFFERS] as const)
    kovraCommService.listen(request, () =>
      runAction((actions) => services.get(actions.OfferMessages).respond(request)),
    );
  const { NAVIGATETOURL, OPENSIDECART, RELOADUSER } = EventType;
  // The three share one action, which tells them apart by `request`. A message without a payload
  // passes `undefined` as URL.
  for (const request of [NAVIGATETOURL, OPENSIDECART, RELOADUSER])
    kovraCommService.listen(request, ({ data }) =>
      runAction((actions) => actions.handleHostNavigation(services, request, data.payload?.url)),
    );
}

/** Handles messages from other windows of the same origin, which may share the cart. */
export function handleWindowMessages(services: Services) {
  window.addEventListener('message', (event) => {
    // Both checks run before the chunk is requested. Data is compared as text: the string
    // '{"module":1}' passes, whereas a plain object turns into '[object Object]' and is ignored.
    if (isFromSameOrigin(event) && String(event.data).includes('"module"'))
      loadActionsQuietly().then((actions) => services.get(actions.MasterCart).receive(event), console.error);
  });
}
