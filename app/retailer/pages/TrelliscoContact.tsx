import { SiteLink } from './SiteLink';

/** Contact data of Trellisco, at the end of the legal pages. */
export const TrelliscoContact = () => (
  <>
    <address>
      <div>Trellisco, Inc.</div>
      <div>100 Market Street, San Francisco, CA 94105</div>
      <div>
        <a href="mailto:legal@trellisco.example">legal@trellisco.example</a>
      </div>
      <div>
        <a href="tel:+18005550100">(800) 555-0100</a>
      </div>
    </address>
    <p>
      For help with an order, look at your account settings, visit the{' '}
      <SiteLink site="www.trellisco.example" path="help">
        help center
      </SiteLink>{' '}
      or call <a href="tel:+18005550123">(800) 555-0123</a>.
    </p>
  </>
);
