/*
 * Shows the timeslot picker as a page of its own and leaves it through `goBack`, either by the
 * back link or after a reservation. If timeslots are selectable at checkout only, the page becomes
 * a read-only preview with an explanation.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { parseUrl } from '../../../shared/util/text';
import { type Services, useServices } from '../../../shell/services';
import { TimeslotSelectors } from './TimeslotSelectors';
import './TimeslotPage.css';
import { texts } from './texts';

/** Page for a timeslot reservation, which returns to the page given by `redirect`. */
export const TimeslotPage = observer(function TimeslotPage({ redirect }: { redirect?: string }) {
  const services = useServices();
  const { mobileService, router, timeslotService } = services;
  const { back, reserveATimeslot, selectTimePreviewTitle, skipForNow, timeslot } = texts;
  const isSelectable = !timeslotService.areTimeslotsSelectableAtCheckoutOnly();
  const [isChosen, setChosen] = useState(false);

  function redirectToPreviousState() {
    setChosen(true);
    // Goes back only if this route is still the current one, so that another navigation isn't
    // overridden.
    if (router.globals.current.name === 'main.timeslot') void goBack(services, redirect);
  }
  // Hides the picker after a reservation, also while `goBack` is still at work.
  if (isChosen) return null;
  return (
    <section className="timeslot-page">
      <nav>
        <Button variant="link" iconBefore="icon-chevron-left" onClick={() => void goBack(services, redirect)}>
          {back}
        </Button>
        <ButtonLink variant="link" to="main.home">
          {skipForNow}
        </ButtonLink>
      </nav>
      <h1>{isSelectable ? reserveATimeslot : timeslot}</h1>
      {!isSelectable && <p>{selectTimePreviewTitle}</p>}
      <TimeslotSelectors
        timeslotsAreSelectable={isSelectable}
        isCondensed={mobileService.isMobile}
        navigateToNextStep={redirectToPreviousState}
      />
    </section>
  );
});

/** `redirect` is not trusted: only pages of this shop and of the retailer's web site are allowed. */
async function goBack({ getHistory, redirectService, utilService }: Services, redirect = '') {
  const url = parseUrl(redirect, window.location.href);
  // A target counts as a page of the shop only if it has the current host and its path leads to a
  // known state. Others, and a missing one, go to `redirectService` with the home page as the
  // state.
  const isPage = redirect && url?.host === window.location.host && utilService.getStateFromPath(url.pathname);
  if (isPage) getHistory().push(url.pathname + url.search + url.hash);
  else await redirectService.goToRedirectUrl({ href: redirect }, { state: 'main.home' });
}
