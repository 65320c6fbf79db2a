/*
 * Shows the header of the offline pages and leads back to the shop. `isList` switches `OfflineBar`
 * between the list page and the loyalty card page, which link to each other if the offline list is
 * enabled. The connect button starts `returnToLastPage`, which first syncs on the list page, then
 * forgets the offline user and finally navigates. `getOfflineCard` also determines which message
 * `getMessage` picks.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { REPLACE_HISTORY } from '../../../platform/offline/offline';
import { pluralize } from '../../../shared/filters/text';
import { getImageUrl } from '../../../shared/images/assets';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import type { LoyaltyCard } from '../../../shared/records/loyalty';
import { HistoryEntries } from '../../../shell/historyEntries';
import { type Services, useServices } from '../../../shell/services';
import './OfflineBar.css';
import { texts } from './texts';

/** How long the button shows a loading state, in milliseconds. */
const CONNECTING_DURATION = 5000;

/** Header of the offline pages, with a button to leave them once the connection is back. */
export const OfflineBar = observer(function OfflineBar({ isList = false }: { isList?: boolean }) {
  const services = useServices();
  const { cartService, config, offline, shoppingListCache } = services;
  const [isConnecting, setConnecting] = useState(false);
  const hasList = config.offlineShoppingList.enabled;
  // Without a current list store the count is 0, and the links to the list still show it.
  const itemCount = cartService.currentListStore?.countItems() ?? 0;

  function connect() {
    setConnecting(true);
    // The loading state ends by time, not by the outcome, so the button can be pressed again if
    // the return takes longer or fails.
    setTimeout(() => setConnecting(false), CONNECTING_DURATION);
    void returnToLastPage(services, isList);
  }

  // The page stays open after the connection has returned. `isOffline` is then false, which
  // changes the headline and brings up the connect button.
  return (
    <header className="offline-bar">
      <div className="offline-bar-top">
        {isList && hasList && (
          <ButtonLink
            variant="plain"
            round
            iconBefore="icon-rewards"
            to="offline"
            options={REPLACE_HISTORY}
            aria-label={texts.loyaltyCard}
          />
        )}
        {isList ? (
          <h1>{texts.offlineList}</h1>
        ) : (
          <Image
            eager
            src={getImageUrl('images/header-logo.svg')}
            fallback={shoppingListCache.defaultHeaderImage}
            alt={texts.clientName}
          />
        )}
        {!isList && hasList && (
          <ButtonLink
            variant="plain"
            iconBefore="icon-list"
            to="offlineList"
            options={REPLACE_HISTORY}
            aria-label={`${texts.offlineList}: ${itemCount}`}
          >
            {itemCount}
          </ButtonLink>
        )}
      </div>
      <div className="offline-bar-state">
        <FontIcon className="icon-offline" />
        {/* `role="status"` isn't announced if it is rendered together with its text. */}
        <p role="alert">
          <strong>{offline.isOffline ? texts.offlineMode : texts.youAreOffline}</strong>
          {!isList && <span>{getMessage(services)}</span>}
        </p>
        {!offline.isOffline && (
          <Button size="small" loading={isConnecting} onClick={connect}>
            {texts.connect}
          </Button>
        )}
      </div>
      {!isList && hasList && (
        <ButtonLink variant="outline" fullWidth iconBefore="icon-list" to="offlineList" options={REPLACE_HISTORY}>
          {texts.shoppingList} ({itemCount} {pluralize(texts.item, itemCount)})
        </ButtonLink>
      )}
    </header>
  );
});

/** Returns the loyalty card that is stored on the phone. */
export const getOfflineCard = ({ config, userService }: Services): LoyaltyCard | undefined =>
  (config.hasLoyalty && userService.getLoyaltyCard()) || undefined;

/**
 * Promises just what the phone can show. Without a card the general message appears, even if the
 * offline list is enabled; with a card, the setting decides whether the list is mentioned too.
 */
function getMessage(services: Services) {
  const { offlineMessage, offlineMessageLoyalty, offlineMessageLoyaltyAndList } = texts;
  if (!getOfflineCard(services)) return offlineMessage;
  return services.config.offlineShoppingList.enabled ? offlineMessageLoyaltyAndList : offlineMessageLoyalty;
}

/** Returns to the page on which the connection was lost. */
async function returnToLastPage(services: Services, isList: boolean) {
  const { cartService, get, offline, redirectService, router } = services;
  // The list is synced before anything else changes. If the sync rejects, the offline user isn't
  // forgotten and the shopper stays on this page.
  if (isList) {
    cartService.resync();
    await cartService.sync({ quiet: true });
  }
  offline.forgetOfflineUser();
  // Has to precede the navigation, which leaves the current history entry.
  get(HistoryEntries).recallScrollPosition();
  // The list page leads to the online review of the list, whatever page was open before. The card
  // page leaves the destination to `redirectService` and passes it `main.home`.
  if (isList) await router.stateService.go('main.inStoreList.review', {}, REPLACE_HISTORY);
  // Keeps messages open that were shown offline.
  else
    await redirectService.loadRedirectUrl(
      { state: 'main.home' },
      { ...REPLACE_HISTORY, custom: { keepDialogs: true } },
    );
}
