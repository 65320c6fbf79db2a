/*
 * Lays out the account pages: the current router state supplies title, section and breadcrumbs,
 * and the page itself is rendered into the `content` view. A page can replace the heading through
 * `HeadingContext`, which holds until the state changes.
 */
import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useServices } from '../../../shell/services';
import { getCurrentState } from '../../nav/frame/pages';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import '../../shop/home/Columns.css';
import { AccountMenu } from './AccountMenu';
import { type AccountPageData, HeadingContext } from './accountPage';
import { texts } from './texts';
import './AccountFrame.css';

/** Menu, header and breadcrumbs around all account pages. */
export const AccountFrame = observer(function AccountFrame() {
  const services = useServices();
  const { config, mobileService, router, utilService } = services;
  // Decided once on mount; later changes of the option have no effect on an open frame.
  const [hasMenu] = useState(() => !mobileService.isMobile || config.enableAccountSubMenuMobile);
  const [heading, setHeading] = useState<string>();
  const state = getCurrentState(services);
  const [headingState, setHeadingState] = useState(state);
  // Resets the heading, which belongs to the previous page.
  if (headingState !== state) {
    // Setting state during rendering makes React render again before it shows anything, so the old
    // heading never appears over the new page. The comparison above ends the loop.
    setHeadingState(state);
    setHeading(undefined);
  }
  const { title, section, ...data }: AccountPageData = router.globals.current.data ?? {};
  // A page with only the title `Orders` gets two entries, the account details and `Orders`. The
  // last entry also serves as the heading if the page sets none.
  const breadcrumbs = data.breadcrumbs ?? (title ? [{ label: texts.accountDetails }, { label: title }] : []);
  const isAccountRoot = state === 'main.account';
  // On phones without a menu on each page, the root page shows it.
  const isMenuPage = isAccountRoot && !hasMenu;
  const hasPromoCodes = state === 'main.account.loyalty' && config.enablePromoCodes.loyalty;
  return (
    <div className="account shop-layout" data-section={section} data-menu={hasMenu || undefined}>
      {hasMenu && <AccountMenu />}
      <div className="account-page">
        {isAccountRoot && hasMenu && <h1 className="visually-hidden">{texts.accountDetails}</h1>}
        <PageHeader
          key={state}
          label={heading ?? breadcrumbs.at(-1)?.label ?? (isMenuPage ? texts.accountDetails : '')}
          breadcrumbs={breadcrumbs}
          button={
            hasPromoCodes
              ? { label: texts.addAPromoCode, onclick: () => void utilService.openPromoCodeModal() }
              : undefined
          }
        />
        {isMenuPage && <AccountMenu />}
        <HeadingContext value={setHeading}>
          <UIView name="content" />
        </HeadingContext>
      </div>
    </div>
  );
});
