/*
 * Loads the continuity offers, groups them by progress and shows the chosen group up to a limit.
 * The fetched list fixes which offers appear and in what order, while the state of each is looked
 * up again on every render. That lets an offer move to another filter without a new fetch. The
 * menu counts and the visible cells use the same predicates, so they agree.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import { ContinuityOfferCell } from '../../offers/cells/ContinuityOfferCell';
import { texts } from './texts';

type Filter = keyof typeof texts.continuityOffersMenu;
/**
 * Gives the order of the menu buttons. `Menu` also uses the positions in this list to find the
 * chosen button.
 */
const FILTERS: readonly Filter[] = ['all', 'complete', 'inProgress', 'inactive'];

/**
 * An offer with `offer_activated` but without `rwd_activated` is in progress. One without
 * continuity data counts as inactive.
 */
const isShown: Record<Filter, (offer: Offer) => boolean | undefined> = {
  all: () => true,
  complete: ({ continuity }) => continuity?.rwd_activated,
  inProgress: ({ continuity }) => continuity?.offer_activated && !continuity.rwd_activated,
  inactive: ({ continuity }) => !continuity?.offer_activated,
};

/** Continuity offers, filtered by their progress. */
export const ContinuityOffers = observer(function ContinuityOffers({ hasMenu = true }: { hasMenu?: boolean }) {
  const { config, lang, offersService } = useServices();
  const { noOffers, numberOfOffersToShow } = config.continuityOffers;
  const [filter, setFilter] = useState<Filter>('all');
  // The button below raises this to the length of the whole list, not of the filtered one, so no
  // other filter is cut off afterwards.
  const [limit, setLimit] = useState(numberOfOffersToShow);
  const { value: fetched, failure } = useFetched('offers', () => offersService.fetchContinuityOffers());
  if (failure) return <Alert type="error">{texts.defaultErrorMessage}</Alert>;
  // Only `undefined` means that loading continues; null passes and becomes an empty list below.
  if (fetched === undefined) return <LoadingDots />;

  // Uses the latest state: starting an offer changes its filter.
  const offers = (fetched ?? []).map((offer) => offersService.getLatest(offer));
  const shown = offers.filter(isShown[filter]);
  const menu = FILTERS.map((key) => {
    // Counts ignore the limit: three offers with a limit of two still give a count of 3.
    const offersLength = offers.filter(isShown[key]).length;
    return { key, label: lang.templateAsString(texts.continuityOffersMenu[key], { offersLength }) };
  });
  return (
    <div className="continuity-offers">
      {hasMenu && <Menu items={menu} chosen={filter} onChoose={setFilter} />}
      {!shown.length && <Alert>{noOffers}</Alert>}
      <div className="continuity-offer-cells">
        {shown.slice(0, limit).map((offer) => (
          <ContinuityOfferCell key={offer.id} offer={offer} />
        ))}
      </div>
      {shown.length > limit && (
        <Button variant="outline" onClick={() => setLimit(offers.length)}>
          {texts.showMore}
        </Button>
      )}
    </div>
  );
});

interface MenuProps {
  items: readonly { key: Filter; label: string }[];
  chosen: Filter;
  onChoose: (filter: Filter) => void;
}

/** Scrolls the selected filter into the center, because the menu is wider than a phone. */
function Menu({ items, chosen, onChoose }: MenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Works only while `items` has the order of `FILTERS` and each item renders exactly one child.
    const item = menu.current?.children[FILTERS.indexOf(chosen)] as HTMLElement;
    // A button 100 wide at offset 300 in a menu 320 wide gives 300 - (320 - 100) / 2 = 190, which
    // puts its middle (350) at 160, half the menu's width.
    if (menu.current) menu.current.scrollLeft = item.offsetLeft - (menu.current.clientWidth - item.offsetWidth) / 2;
  }, [chosen]);
  return (
    <div ref={menu} className="continuity-menu">
      {items.map(({ key, label }) => (
        <Button
          key={key}
          size="small"
          variant={key === chosen ? 'filled' : 'outline'}
          aria-pressed={key === chosen}
          onClick={() => onChoose(key)}
        >
          {label}
        </Button>
      ))}
    </div>
  );
}
